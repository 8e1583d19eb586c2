using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How dreams go.</summary>
public sealed class PopupDreamInfo : PopupBase
{
    private Action? m_closed;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupDreamInfo>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(940, spacing: 24);
        foreach (string text in (string[])["TID_DREAM_TAP_CLOUD", "TID_DREAM_PIG_ENDS", "TID_DREAM_JACKPOTS"])
            made.AddPicture(text, "ui/panel_inner").Sized(800, 170).Object.AddText("Text", text, 46, Kit.Brown).Fill(40, 20, 40, 20).BestFit = true;
        made.AddTextButton("OK", "TID_BUTTON_OK", popup.OnCloseButtonPressed, width: 420);
        made.AddTitle("TID_DREAM_TITLE", 680);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    public void Open(Action closed)
    {
        m_closed = closed;
        Open();
    }

    protected override void OnEnterClosed()
    {
        m_closed?.Invoke();
        base.OnEnterClosed();
    }
}
