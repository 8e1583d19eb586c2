using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed partial class PopupWait
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupWait>(popup =>
    {
        var made = popup.Object.DressPopup(560, spacing: 24, top: 70, bottom: 76);
        popup.ComesFromBelow();
        popup.m_customSounds = true;
        popup.m_openDuration = popup.m_closeDuration = 0.35f;
        popup.m_panel = made.Children[0];
        popup.m_spinner = made.AddBox("Spinner").Sized(180, 180);
        popup.m_plate = popup.m_spinner.AddPicture("Plate", "ui/bubble").Sized(250, 250).Object;
        popup.m_spinner.AddPicture("Ring", "ui/spinner").Sized(180, 180).Object.Add(new Spin { DegreesPerSecond = -400, Step = 45 });
        popup.m_spinner.AddPicture("Shell", "pieces/shell").Sized(84, 84).Breathing(0.12f, 0.5f).PreserveAspect = true;
        popup.m_text = made.AddText("Text", "TID_PLEASE_WAIT", 50, Kit.Brown).Sized(440, 60).GrowingDown();
    });
}
