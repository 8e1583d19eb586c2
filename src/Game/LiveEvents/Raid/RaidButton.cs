/*
 * Builds the raid's icon with a countdown on it. A press and a direct call to OnClickOpen take the
 * same way: sound, analytics, then the raid's popup, if there is one.
 */
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Leads from the island to the raid's map.</summary>
public sealed class RaidButton : EventButton
{
    public static Template Template { get; } = Make<RaidButton>("Raid", "raid/icon", dress: static button => button.AddCountdown(QuestConfig.MiniEventType.RaidEvent));

    public override void OnPressed() => OnClickOpen();

    public void OnClickOpen()
    {
        Sounds.ButtonPress();
        GameAnalytics.UIAction("raid_icon", "click", "open_raid_event", "from_island_menus");
        PopupManager.Instance!.GetPopup<PopupMiniEventRaid>()?.Open();
    }
}
