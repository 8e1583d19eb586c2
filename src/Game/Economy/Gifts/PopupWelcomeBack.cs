using System.Collections;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

/// <summary>The player was away for days. What waits is theirs as soon as this opens; a tap sends it to where it belongs.</summary>
public sealed partial class PopupWelcomeBack : PopupBase
{
    private readonly List<RewardTuple> m_rewardTuples = [];

    private CounterHold? m_counters;

    public bool ActionInProgress { get; private set; }

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    public void OnClaim()
    {
        if (ActionInProgress || IsClosing)
            return;
        ActionInProgress = true;
        Sounds.ButtonPress();
        if (m_rewardTuples.Count == 0)
            Close();
        else
            StartRoutine(CoClaimRewards());
    }

    public override void OnBackButtonPress() => OnClaim();

    public override void OnOverlayTapped() => OnClaim();

    /// <summary>With as much as it ever holds.</summary>
    public override void DebugOpen()
    {
        Inventory.Instance!.SetUnclaimedBundles([MadeUpGifts.Wrap(BundleSource.WelcomeBack,
            (ItemTypes.BirdCoin, 5000), (ItemTypes.HardCoin, 20), (ItemTypes.UnlimitedLives, 120), (ItemTypes.BoosterHammer, 2), (ItemTypes.GachaTokenGood, 1))]);
        Open();
    }

    public void SpawnRewards()
    {
        m_rewardTuples.Clear();
        if (Inventory.Instance!.GetFirstUnclaimedBundleOfType(BundleSource.WelcomeBack) is not { } bundle)
        {
            Log.Error("Welcome back popup opened but no bundles found.");
            return;
        }

        GameAnalytics.ClaimBundle(bundle.id, nameof(BundleSource.WelcomeBack));
        GameAnalytics.LogRewards(bundle.items, "welcome_back");
        Inventory.Instance.ApplyOperation(new Inventory.OperationClaimBundle(bundle.id));
        GameClient.Instance?.PlayerStatus(true, "BundleClaimed");

        SpreadOut(bundle.items.Count);
        for (int i = 0; i < bundle.items.Count; i++)
        {
            var pair = PopupManager.Instance!.ChestUnboxer.SetupRewardTuple(bundle.items[i]);
            pair.go.SetParent(m_spawner.GetObject(i), keepWorldPlace: false);
            pair.go.Transform.LocalScale = m_rewardScale;
            if (bundle.items[i].type != ItemTypes.Outfit && pair.go.Get<GachaRewardItem>() is { } view)
            {
                if (ChestUnboxer.IsTimedItem(bundle.items[i].type))
                    view.TextCounter = RewardTimes.Write(bundle.items[i].count);
                view.ShowCounter(true);
                view.ShowText(false);
            }

            m_rewardTuples.Add(pair);
        }
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        StatusBar.PushState();
        m_counters = StatusBar.HoldCounters();
        Greet();
        SpawnRewards();
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        StatusBar.PopState();
        m_counters?.Dispose();
    }

    /// <summary>Those who live with the player, or who will.</summary>
    private void Greet()
    {
        var home = Inventory.Instance!.GetHatchlingItems().Select(static item => IslandData.Instance!.GetHatchlingInfo(item.stringId)).OfType<HatchlingInfo>().ToList();
        for (int i = 0; i < m_hatchlings.Length; i++)
        {
            var host = home.ElementAtOrDefault(i) ?? IslandData.Instance!.GetHatchlingInfo(i);
            string? outfit = Inventory.Instance.GetHatchlingItem(host.stringId)?.outfitId;
            m_hatchlings[i].SetHatchling(host, outfit);
            m_hatchlings[i].SkeletonGraphic.SetAnimation(0, i == 1 ? "JUMP" : "IDLE_LOVE", true);
        }
    }

    private IEnumerator CoClaimRewards()
    {
        var popups = PopupManager.Instance!;
        using (new InputHold())
        {
            popups.ShowStatusBar();
            popups.BringStatusBarToFront();
            StatusBar.PresetFull();
            yield return popups.ChestUnboxer.CoGrantManyRewards(m_rewardTuples, showEffects: false, reverse: false);
        }

        ActionInProgress = false;
        Close();
    }
}
