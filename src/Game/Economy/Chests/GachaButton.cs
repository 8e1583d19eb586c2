/*
 * Opens the unboxing popup on a tap and keeps a badge up to date with the keys that can be used
 * there. Inventory, user and refresh events lead to UpdateBadgeCount, which works the number out
 * afresh each time.
 */
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Economy;

/// <summary>Opens the chests, and counts the keys for them.</summary>
public sealed partial class GachaButton : Component
{
    /// <summary>Keys that come with an advert or a league open nothing here.</summary>
    private static readonly Inventory.ItemTypes[] s_keysForOthers =
        [Inventory.ItemTypes.GachaTokenSeasonAds, Inventory.ItemTypes.GachaTokenRewardedInterstitial, Inventory.ItemTypes.LeagueWelcomeToken];

    /// <summary>While set, its number waits for a key that still flies.</summary>
    public bool CounterUpdateSuspended { get; set; }

    public void OnClick()
    {
        Sounds.ButtonPress();
        GameAnalytics.ShopOpened("gacha", "gacha");
        PopupManager.Instance!.GetPopup<PopupGachaUnboxing>()?.Open();
    }

    public void Refresh() => UpdateBadgeCount();

    /// <summary>
    /// Works even while CounterUpdateSuspended is set. Clearing that flag repaints nothing, so
    /// whoever clears it calls this or Refresh afterwards.
    /// </summary>
    public void UpdateBadgeCount()
    {
        if (Inventory.Instance is not { } inventory || GameProgress.Instance is not { } progress)
            return;
        // With 5 keys in all, of which one is for an advert and one for a league, the badge shows
        // 3. With no usable key it shows a mark if the free chest is ready.
        int count = inventory.GetAllGachaTokensCount() - s_keysForOthers.Sum(inventory.GetGachaTokens);
        if (count < 1 && progress.IsFreeGachaAvailable() && progress.IsFreeGachaUnlocked())
            m_badge.ShowMark();
        else
            m_badge.Show(count);
    }

    protected override void OnFirstRun()
    {
        EventManager.ConnectFor<InventoryItemCountChangedEvent>(this, changed =>
        {
            // A key in flight is already in the inventory, so its change event must not raise the
            // number early.
            if (!CounterUpdateSuspended && Inventory.IsGachaTokenType(changed.item.itemType))
                UpdateBadgeCount();
        });
        EventManager.ConnectFor(this, Events.UserChanged, UpdateBadgeCount);
        EventManager.ConnectFor(this, Events.InventoryUpdate, UpdateBadgeCount);
        EventManager.ConnectFor(this, Events.RefreshGachaButton, UpdateBadgeCount);
        UpdateBadgeCount();
    }

    protected override void OnEnabled()
    {
        if (!CounterUpdateSuspended)
            UpdateBadgeCount();
    }
}
