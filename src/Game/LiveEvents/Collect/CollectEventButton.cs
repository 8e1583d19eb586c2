using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Leads to the castle, and counts the chests that wait there.</summary>
public sealed class CollectEventButton : EventButton
{
    private bool m_hasArrived;

    public static Template Template { get; } = Make<CollectEventButton>("Castle", "collect/bucket", dress: static button => button.AddCountdown(QuestConfig.MiniEventType.Collect));

    public override void OnPressed()
    {
        Sounds.ButtonPress();
        GameAnalytics.UIAction("collect_event_icon", "click", "open_collect_event", "from_island_menus");
        PopupManager.Instance!.GetPopup<PopupMiniEventCollect>()?.Open("", -2);
        Badge.Hide();
    }

    public void UpdateBadge() =>
        Badge.Show(MiniEventManager.Instance is { IsCollectEventRunning: true } ? Inventory.Instance!.GetUnclaimedBundlesOfType(BundleSource.CollectEvent).Count : 0);

    public IEnumerator CoPlayEntryEvent()
    {
        yield return CoShowGain(GameManager.Instance!.CollectedToken);
        m_hasArrived = true;
        UpdateBadge();
    }

    protected override void OnFirstRun()
    {
        // After a start, the island is there before the server has told of a chest.
        EventManager.ConnectFor(this, Events.InventoryUpdate, Follow);
        // What was opened at the castle is gone, whenever the server hears of it.
        EventManager.ConnectFor(this, Events.ClosePopup, Follow);
        Follow();
    }

    /// <summary>A chest that the last win has filled doesn't get ahead of the sand.</summary>
    private void Follow()
    {
        if (m_hasArrived || !IsComingHomeFromWin)
            UpdateBadge();
    }
}
