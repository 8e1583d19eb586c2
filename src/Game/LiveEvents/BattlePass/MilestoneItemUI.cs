using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>A step of the pass: its node, and a gift at either side. Lists hand it on from step to step.</summary>
public sealed class MilestoneItemUI : CellView
{
    public const float Height = 250;

    private MilestoneRewardUI m_freeReward = null!;
    private MilestoneRewardUI m_premiumReward = null!;
    private int m_milestone;

    public static Template Template { get; } = new("Step", static made =>
    {
        var cell = made.Add<MilestoneItemUI>();
        cell.MilestoneNode = MilestoneNode.AddTo(made, Height, isRepeat: false);
        cell.m_freeReward = MilestoneRewardUI.AddTo(made, "Free", isPremium: false);
        cell.m_freeReward.Object.At(-246, 0);
        cell.m_premiumReward = MilestoneRewardUI.AddTo(made, "Premium", isPremium: true);
        cell.m_premiumReward.Object.At(246, 0);
    }, isRect: true);

    public MilestoneNode MilestoneNode { get; private set; } = null!;

    private static BattlePassLogic? Logic => MiniEventManager.Instance?.BattlePassLogic;

    /// <param name="lastMilestone">Up to here the player has seen the way; the gifts are shown as they are.</param>
    public void SetupUI(int index, BattlePassRewardData data, Action<int, bool> claim, int lastMilestone)
    {
        m_milestone = index;
        MilestoneNode.SetupUI(index, isFirst: index == 0);
        m_freeReward.SetupUI(index, data.freeRewards, claim);
        m_premiumReward.SetupUI(index, data.premiumRewards, claim);
        OnUpdateProgress();
        MilestoneNode.SetNodeOn(lastMilestone >= index, showAnim: false);
        MilestoneNode.UpdateProgress(index < lastMilestone);
    }

    /// <summary>The gifts as the record has them.</summary>
    public void OnUpdateProgress()
    {
        if (Logic is not { } logic)
            return;
        bool isFinished = logic.IsMilestoneFinished(m_milestone);
        m_freeReward.UpdateUnlockStatus(isFinished, logic.PremiumUnlocked, logic.FreeRewardClaimed(m_milestone));
        m_premiumReward.UpdateUnlockStatus(isFinished, logic.PremiumUnlocked, logic.PremiumRewardClaimed(m_milestone));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Events.BattlePassPremiumUnlock, OnPremiumUnlock);
    }

    private void OnPremiumUnlock()
    {
        if (Object.IsActive && Logic is { } logic)
            m_premiumReward.OnPremiumUnlock(logic.IsMilestoneFinished(m_milestone));
    }
}
