using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.Island;

/// <summary>Whoever explains a lesson.</summary>
public abstract partial class TutorialBase
{
    private float m_overlayOpenTime;

    protected bool OverlayPressed { get; set; }

    private static PopupIslandTutorial? Speaker => PopupManager.Instance?.GetPopup<PopupIslandTutorial>();

    public void ShowOverlay(string textId, bool isLeft, bool blockClicks, bool closeOnTap, bool showTapToContinue, bool invisibleOverlay) =>
        ShowOverlay(textId, isLeft ? PopupIslandTutorial.Layout.Left : PopupIslandTutorial.Layout.Right, blockClicks, closeOnTap, showTapToContinue, invisibleOverlay);

    public void ShowOverlay(
        string textId, PopupIslandTutorial.Layout side, bool blockClicks, bool closeOnTap, bool showTapToContinue, bool invisibleOverlay) =>
        ShowOverlayRaw(textId.Length > 0 ? Localizer.Localize(textId) : "", side, blockClicks, closeOnTap, showTapToContinue, invisibleOverlay);

    public void ShowOverlayRaw(
        string message, PopupIslandTutorial.Layout side, bool blockClicks, bool closeOnTap, bool showTapToContinue, bool invisibleOverlay)
    {
        m_overlayOpenTime = World.Time.Time;
        if (Speaker is not { } popup)
        {
            // Nobody is there to speak, so nobody waits for the answer.
            OverlayPressed = true;
            return;
        }

        if (popup.IsClosing)
        {
            Log.Error("Can't open Popup while it is closing!");
        }
        else if (popup.IsOpened)
        {
            popup.SetBlockClicks(blockClicks);
            popup.SetCharacterSide(side);
            popup.SetText(message, showTapToContinue);
            popup.Object.MakeLast();
        }
        else
        {
            AudioWrapper.Instance.PostEvent("ui_tutorialpopup");
            popup.SetCharacterSide(side);
            popup.Open(message, () => OverlayPressed = true, static () => { }, blockClicks, showTapToContinue, invisibleOverlay);
        }

        popup.IsCloseOnTap = closeOnTap;
        popup.IgnoreOnClosed = popup.IgnoreOnTapped = false;
    }

    public static void CloseOverlay()
    {
        if (PopupManager.Instance is { } popups && popups.HasPopup<PopupIslandTutorial>())
            Speaker?.Close();
    }
}
