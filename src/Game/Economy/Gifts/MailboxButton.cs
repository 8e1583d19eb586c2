using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Economy;

/// <summary>Rewards that lie in the mailbox on the island until the player takes them.</summary>
public sealed class MailboxButton : Component
{
    private CountBadge m_badge = null!;
    private string m_bundleId = "";

    public static Template Template { get; } = new("Mailbox", static made =>
    {
        made.Sized(150, 160);
        var mailbox = made.Add<MailboxButton>();
        var button = made.AddButton("Button", "ui/button_round_orange", mailbox.OnPressed);
        button.Content!.Object.AddPicture("Icon", "island/letter").Sized(92, 92).At(0, 6).PreserveAspect = true;
        mailbox.m_badge = CountBadge.AddTo(button.Content.Object);
    }, isRect: true);

    public void SetBundleId(string bundleId) => m_bundleId = bundleId;

    public void SetCounter(int count) => m_badge.Show(count);

    public void OnPressed()
    {
        if (m_bundleId.Length == 0)
            return;
        GameAnalytics.UIAction("mailbox_button", "click", "claim", "from_island_menus");
        Sounds.ButtonPress();
        var inventory = Inventory.Instance!;
        if (inventory.GetUnclaimedBundle(m_bundleId) is not { } bundle || !Inventory.Claimable(bundle.source))
            return;
        var popups = PopupManager.Instance!;
        using var counters = popups.StatusBar.HoldCounters();
        var gifts = BundleClaims.Claim(bundle, null);
        if (bundle.source == BundleSource.TowerFortune)
            gifts = DreamLogic.FilterRewards(gifts);
        popups.StartRoutine(CoShowRewards(gifts));
        TakeNext();
    }

    public static IEnumerator CoShowRewards(GachaGiftItem[] gifts)
    {
        var popups = PopupManager.Instance!;
        using var counters = popups.StatusBar.HoldCounters();
        var presenter = popups.ChestUnboxer;
        presenter.PrepareForUnboxing(null, ChestUnboxer.ChestSkeleton.Main);
        yield return presenter.CoGrantRewards(gifts, radial: false);
        presenter.Cleanup();
    }

    protected override void OnFirstRun() => EventManager.ConnectFor(this, Events.InventoryUpdate, TakeNext);

    protected override void OnEnabled() => TakeNext();

    private void TakeNext()
    {
        if (Inventory.Instance is not { } inventory)
            return;
        var waiting = inventory.GetClaimableBundles();
        SetBundleId(waiting.FirstOrDefault()?.id ?? "");
        SetCounter(waiting.Count);
    }
}
