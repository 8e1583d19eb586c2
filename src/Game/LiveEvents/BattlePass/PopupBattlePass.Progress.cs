using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>What has come since the player looked last: stamps are counted, nodes light up, gifts open.</summary>
public sealed partial class PopupBattlePass
{
    private const int ManyMilestones = 5;
    private const float ScrollSeconds = 0.2f;

    /// <summary>To the first gift that waits, which the new steps may have pushed out of sight.</summary>
    private const float BackSeconds = 0.5f;

    /// <summary>Above the row to which the list goes, so that its node is seen whole.</summary>
    private const float RoomAbove = 0.06f;

    /// <summary>One explanation may lead to the next after a moment.</summary>
    private const float BetweenLessons = 0.5f;

    private static bool IsExplaining => PopupManager.Instance is { } popups && (popups.IsPopupOpenOrOpening<PopupBattlePassOnBoarding>() || popups.IsPopupOpenOrOpening<PopupBPTokenDoublerFTUE>());

    public void UpdateProgress()
    {
        if (BattlePassLogic != null)
            StartRoutine(CoAnimProgress());
    }

    /// <summary>None while the row is out of sight.</summary>
    public MilestoneNode? GetMilestoneNodeProgress(int milestone) => m_list.GetCellViewAt(Math.Min(milestone, m_rewardDatas.Count - 1)) switch
    {
        MilestoneItemUI cell => cell.MilestoneNode,
        RepeatMilestoneUI again => again.MilestoneNode,
        _ => null,
    };

    public IEnumerator ScrollToItem(int index, float delay, float moveTime)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        m_list.JumpToDataIndex(Math.Min(index, m_rewardDatas.Count - 1), RoomAbove, seconds: moveTime);
        yield return Wait.Seconds(moveTime);
    }

    public IEnumerator CoAnimProgress()
    {
        while (IsExplaining)
        {
            while (IsExplaining)
                yield return null;
            yield return Wait.Seconds(BetweenLessons);
        }

        if (BattlePassLogic is not { } logic)
            yield break;
        var (lastMilestone, lastProgress, unclaimed) = (logic.GetLastMilestone, logic.GetLastProgress, logic.GetLastRepeatRewardUnclaim);
        var (milestone, progress, allUnclaimed) = (logic.Milestone, logic.Progress, logic.RepeatRewardUnclaimed);
        if ((lastMilestone, lastProgress) == (milestone, progress))
            yield break;
        logic.SaveLastSeen();
        using var touches = new InputHold();
        using var haste = new FastForwardHold();
        bool isLong = milestone - lastMilestone >= ManyMilestones;
        var (barSeconds, nodeSeconds) = isLong ? (0.5f, 0.25f) : (1f, 0.5f);
        yield return Wait.Seconds(0.2f);
        for (int i = lastMilestone; i <= milestone; i++)
        {
            unclaimed = Math.Min(allUnclaimed, unclaimed + 1);
            int from = i == lastMilestone ? lastProgress : 0, score = logic.GetMilestoneScore(i);
            yield return CoAnimateTowardsValue(i, from, i == milestone ? progress : score, score, unclaimed, barSeconds, nodeSeconds);
        }

        yield return Wait.Seconds(0.1f);
        m_lastMilestone = logic.GetLastMilestone;
        m_battlePassProgress.UpdateProgressUI(progress, milestone);
        if (logic.FirstUnclaimed is { } gift && m_list.GetScrollPositionForCell(gift) < m_list.ScrollPosition)
            yield return ScrollToItem(gift, 0, BackSeconds);
        if (m_list.GetCellViewAt(m_rewardDatas.Count - 1) is not RepeatMilestoneUI again)
            yield break;
        again.UpdateBadgeUnclaim(allUnclaimed);
        again.UpdateProgress(progress, milestone);
    }

    /// <summary>One step's share of it.</summary>
    public IEnumerator CoAnimateTowardsValue(int milestone, int from, int to, int maxScore, int repeatUnclaim, float duration, float nodeDuration)
    {
        if (from == to || BattlePassLogic is not { } logic)
            yield break;
        m_lastMilestone = milestone;
        if (logic.IsRepeatMilestone(milestone))
        {
            yield return ScrollToItem(milestone, 0, ScrollSeconds);
            if (m_list.GetCellViewAt(m_rewardDatas.Count - 1) is RepeatMilestoneUI again)
                yield return again.CoAnimateTowardsValue(from, to, maxScore, duration, repeatUnclaim);
            yield break;
        }

        yield return m_battlePassProgress.CoAnimateTowardsValue(milestone, from, to, maxScore, duration);
        if (to != maxScore)
            yield break;
        yield return Wait.Seconds(0.1f);
        if (GetMilestoneNodeProgress(milestone) is { } node && GetMilestoneNodeProgress(milestone + 1) is { } next)
        {
            yield return node.FillMilestone(nodeDuration, next);
            if (logic.IsRepeatMilestone(milestone + 1))
                yield return next.FillMilestone(nodeDuration, null);
        }

        (m_list.GetCellViewAt(milestone) as MilestoneItemUI)?.OnUpdateProgress();
        yield return ScrollToItem(milestone, 0, ScrollSeconds);
    }
}
