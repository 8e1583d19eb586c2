using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>Milestones are counted from 0; below the first one the index is -1.</summary>
public sealed partial class SuperStreakLogic
{
    private int LastMilestone => Benefits[^1].streakMilestone;

    /// <summary>Between the milestones above the last one. Without it there are none.</summary>
    private int Period => BenefitsRepeat?.streakMilestone ?? 0;

    public int GetMileStoneIndex(int streak)
    {
        if (streak >= LastMilestone)
            return Benefits.Length - 1 + (Period > 0 ? (streak - LastMilestone) / Period : 0);
        return Array.FindLastIndex(Benefits, row => row.streakMilestone <= streak);
    }

    public int GetMilestoneValue(int index) =>
        index < 0 ? 0 : index < Benefits.Length ? Benefits[index].streakMilestone : LastMilestone + Period * (index - Benefits.Length + 1);

    /// <summary>How high a streak stands, with each milestone one above the one before, and 0 on the ground.</summary>
    public float GetHeight(int streak)
    {
        int index = GetMileStoneIndex(streak);
        int low = GetMilestoneValue(index), high = GetMilestoneValue(index + 1);
        return index + 1 + (high > low ? (float)(streak - low) / (high - low) : 0);
    }

    public SuperStreakBenefitInfo? GetMileStone(int index) => index < 0 ? null : index < Benefits.Length ? Benefits[index] : BenefitsRepeat;

    /// <summary>What a level begins with at this streak; none below the first milestone.</summary>
    public SuperStreakBenefitInfo? GetBenefit(int streak) =>
        BenefitsRepeat != null && streak >= LastMilestone + Period ? BenefitsRepeat : Array.FindLast(Benefits, row => row.streakMilestone <= streak);

    public SuperStreakBenefitInfo? CurrentBenefit => GetBenefit(CurrentStreak);

    public bool IsMileStoneStreak(int streak) =>
        Array.Exists(Benefits, row => row.streakMilestone == streak) || streak > LastMilestone && Period > 0 && (streak - LastMilestone) % Period == 0;

    public int GetCurrentMileStone(int streak) => GetMilestoneValue(GetMileStoneIndex(streak));

    public int GetNextMileStone(int streak) =>
        streak < LastMilestone ? Array.Find(Benefits, row => row.streakMilestone > streak)!.streakMilestone : GetCurrentMileStone(streak) + Period;
}
