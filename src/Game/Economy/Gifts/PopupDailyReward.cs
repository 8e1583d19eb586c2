using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

/// <summary>A gift for each day of the week. Whatever the player taps takes today's.</summary>
public sealed partial class PopupDailyReward : PopupBase
{
    private const int Greetings = 5;
    private const float GreetingSeconds = 2.2f;
    private const float LookSeconds = 0.8f;

    private int m_dayIndex;
    private bool m_isClaiming;

    /// <summary>Only to be looked at, where no server has sent any.</summary>
    private DailyRewardData? m_sample;

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    /// <summary>Today's day lights up only when the greeting is over.</summary>
    public void UpdateLook(bool highlightActive)
    {
        if ((m_sample ?? Inventory.Instance!.GetDailyRewardData()) is not { days.Length: > 6 } data)
            return;
        for (int i = 0; i < m_days.Length; i++)
        {
            m_days[i].SetData(i + 1, i == m_dayIndex && highlightActive ? DailyRewardDay.State.STATE_ACTIVE
                : i < m_dayIndex ? DailyRewardDay.State.STATE_CLAIMED : DailyRewardDay.State.STATE_UNCLAIMED, data.days[i]);
        }

        m_day7.SetData(7, m_dayIndex == 6 ? DailyRewardDay.State.STATE_ACTIVE : DailyRewardDay.State.STATE_UNCLAIMED, data.days[6]);
    }

    /// <summary>Takes today's gift; without one there is nothing left to do here.</summary>
    public void NextState()
    {
        if (m_isClaiming || IsClosing)
            return;
        if (Inventory.Instance!.GetFirstUnclaimedBundleOfType(BundleSource.DailyReward) is not { } bundle)
        {
            Close();
            return;
        }

        m_isClaiming = true;
        StartRoutine(Claim(bundle));
        GameAnalytics.UIAction("daily_reward_claim", "click", "day" + (m_dayIndex + 1), "");
    }

    public void HostessTalk(string textId)
    {
        m_speechBubble.TooltipTID = textId;
        m_speechBubble.UpdateText();
        m_speechBubble.OpenTooltip();
        m_hatchling.SkeletonGraphic.SetAnimation(0, "TALK", false);
        m_hatchling.SkeletonGraphic.AddAnimation(0, "LOOP_IDLE", true);
    }

    public override void OnBackButtonPress() => NextState();

    public override void OnOverlayTapped() => NextState();

    public override void DebugOpen()
    {
        if (!Inventory.Instance!.HasUnclaimedBundlesOfType(BundleSource.DailyReward))
            Inventory.Instance.SetUnclaimedBundles([MadeUpGifts.Wrap(BundleSource.DailyReward, (ItemTypes.GachaToken, 1), (ItemTypes.HardCoin, 10), (ItemTypes.CraftingToken, 50))]);
        if (Inventory.Instance.GetDailyRewardData() == null)
            m_sample = MadeUpGifts.Week(today: 3);
        Open();
    }

    protected override void OnFirstRun()
    {
        var host = IslandData.Instance!.GetHatchlingInfo(m_hatchlingId) ?? IslandData.Instance.GetHatchlingInfo(0);
        m_hatchling.SetHatchling(host, m_outfitIndex < 0 ? null : host.outfits.ElementAtOrDefault(m_outfitIndex));
        m_dayIndex = (m_sample ?? Inventory.Instance!.GetDailyRewardData())?.lastRewardIndex ?? 0;
        StartRoutine(Greet());
        UpdateLook(highlightActive: false);
        m_collectButton.SetActive(false);
    }

    private IEnumerator Greet()
    {
        HostessTalk("TID_DAILY_LOGIN_HATCHLING_GREETING_" + LookRandom.Range(1, Greetings + 1));
        yield return Wait.Seconds(GreetingSeconds);
        UpdateLook(highlightActive: true);
        yield return Wait.Seconds(LookSeconds);
        m_collectButton.SetActive(!m_isClaiming);
    }

    /// <summary>Whatever ends it, the status bar is given back.</summary>
    private IEnumerator Claim(ItemBundle bundle)
    {
        var gifts = bundle.items.ToArray();
        ShowStatusBar(gifts);
        using var counters = StatusBar.HoldCounters();
        try
        {
            yield return Wait.EndOfFrame;
            m_collectButton.SetActive(false);
            m_speechBubble.CloseTooltip();
            m_unboxingMask.SetActive(true);
            GameAnalytics.ClaimBundle(bundle.id, nameof(BundleSource.DailyReward));
            GameAnalytics.LogRewards(gifts, "daily_reward");
            Inventory.Instance!.ApplyOperation(new Inventory.OperationClaimBundle(bundle.id));
            GameClient.Instance?.PlayerStatus(true, "BundleClaimed");
            var presenter = PopupManager.Instance!.ChestUnboxer;
            yield return presenter.CoUnboxRewards(gifts, m_day7.Transform.Position, isChestWithLocks: true, playAudio: true, autoClaim: true, 0);
            m_unboxingMask.SetActive(false);
            presenter.Cleanup();
            Close();
        }
        finally
        {
            PopupManager.Instance?.StatusBar?.PopState();
        }
    }

    /// <summary>Of the counters that the classic look leaves out, those that a gift flies to are there.</summary>
    private static void ShowStatusBar(GachaGiftItem[] gifts)
    {
        var popups = PopupManager.Instance!;
        StatusBar.PushState();
        StatusBar.GemShopButton.Object.SetActive(false);
        popups.ShowStatusBar();
        popups.BringStatusBarToFront();
        StatusBar.PresetClassic();
        if (!Array.Exists(gifts, static gift => gift.type == ItemTypes.BirdCoin))
            StatusBar.DisplayCoins(IslandStatusBar.Column.Disable);
        if (Array.Exists(gifts, static gift => gift.type == ItemTypes.CraftingToken))
            StatusBar.DisplayCraft(IslandStatusBar.Column.Center);
    }
}
