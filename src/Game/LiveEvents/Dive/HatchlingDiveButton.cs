/*
 * Makes the island's button for the dive, with a countdown on its face, and opens the dive popup
 * when pressed. A press is logged even if GetPopup gives none, as only the opening depends on it.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The dive on the island.</summary>
public sealed class HatchlingDiveButton : EventButton
{
    public static Template Template { get; } = Make<HatchlingDiveButton>("Dive", "icons/dive", dress: static button =>
        HatchlingDiveTimer.AddTo(button.Face, 30).At(0, -62).Sized(150, 40));

    public override void OnPressed() => OnClickOpen();

    public void OnClickOpen()
    {
        Sounds.ButtonPress();
        GameAnalytics.UIAction("hatchling_dive_icon", "click", "open_hatchling_dive_event", "from_island_menus");
        PopupManager.Instance!.GetPopup<PopupHatchlingDive>()?.Open();
    }
}
