using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed partial class PopupItemIsLocked
{
    private Label m_promptText = null!;
    private Label m_nameText = null!;
    private Picture m_lockedBird = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupItemIsLocked>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(860, spacing: 36);
        var photo = made.AddPicture("Photo", "album/photo").Sized(420, 470).Object;
        photo.Transform.LocalAngle = -2;
        photo.AddPicture("Scene", "album/photo_scene", Color.FromHex("C9E4E0")).Fill(24, 104, 24, 24);
        popup.m_lockedBird = photo.AddPicture("Hatchling").Sized(310, 310).At(0, 38);
        popup.m_lockedBird.PreserveAspect = true;
        photo.AddPicture("Lock", "icons/lock").Anchor(1, 0).At(-44, 132).Sized(120, 120).Breathing(0.04f, 0.9f);
        photo.AddPicture("Tape", "album/tape_coral").Anchor(0.5f, 1).At(0, -2).Scaled(1.2f).Transform.LocalAngle = 4;
        popup.m_nameText = photo.AddLabel("Name", "", 56, Kit.Brown).Span(0, 0, 1, 0, 20, 22, 20, -100);
        popup.m_nameText.BestFit = true;
        popup.m_promptText = made.AddLabel("Prompt", "", 52, Kit.Brown).Sized(700, 60).GrowingDown();
        made.AddTextButton("Play", "TID_BTN_PLAY_EVENT", popup.OnPlay, "green", 480).Breathing();
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });
}
