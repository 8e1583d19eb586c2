using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// A row of won levels that climbs from milestone to milestone, and on in even steps above the last one. The server keeps it; the device
/// adds what it has shown of it.
/// </summary>
public sealed partial class SuperStreakLogic : EventLogic
{
    private const string KeyStreakStartTime = "super_streak_start";
    private const string KeyLastStreakProgress = "super_streak_progress_last";
    // The name is older than its spelling; players' files have it.
    private const string KeyLastStreakProgressForAnim = "super_streak_progress_last_in_ss_scren";

    public static SuperStreakLogic? Running => MiniEventManager.Running<SuperStreakLogic>() is { Benefits.Length: > 0 } logic ? logic : null;

    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.SuperStreak;

    public override void MakeUp() => MadeUpSuperStreak.Schedule();

    public override bool IsDroppedByStatus => true;

    public override bool IsActive => IsStarted;

    public bool IsStarted { get; set; }

    public long StartTime => Info.startTime;

    public int CurrentStreak => Info.currentProgress;

    public int CurrentHighestStreak => Info.maxProgress;

    public int LifetimeHighestStreak => Info.lifetimeMaxProgress;

    /// <summary>At the start of the last level: the island's button counts on from there.</summary>
    public int LastStreak { get; private set; }

    /// <summary>As the event's own screen has shown it last: its hatchling climbs or falls from there.</summary>
    public int LastAnimStreak { get; private set; }

    public SuperStreakBenefitInfo[] Benefits => Info.streakRewards;

    public SuperStreakBenefitInfo? BenefitsRepeat => Info.streakRewardsRepeat;

    public bool IsSocial => Info.isSocial;

    public SSLeaderboardInfo? LeaderboardInfo => Info.leaderboardInfo;

    public void SetCurrentStreak(int streak) => Info.currentProgress = streak;

    public void SetHighestStreak(int streak)
    {
        Info.maxProgress = Math.Max(Info.maxProgress, streak);
        Info.lifetimeMaxProgress = Math.Max(Info.lifetimeMaxProgress, streak);
    }

    public void UpdateLastStreakForAnim(int streak) => SetShown(LastStreak, streak);

    public void SetShown(int last, int lastForAnim)
    {
        (LastStreak, LastAnimStreak) = (last, lastForAnim);
        if (UserPrefs.Instance is not { } prefs)
            return;
        prefs.SetInt(KeyLastStreakProgress, last);
        prefs.SetInt(KeyLastStreakProgressForAnim, lastForAnim);
    }

    public override void Restore()
    {
        if (UserPrefs.Instance is not { } prefs)
            return;
        if (prefs.GetLong(KeyStreakStartTime) == StartTime)
        {
            (LastStreak, LastAnimStreak) = (prefs.GetInt(KeyLastStreakProgress), prefs.GetInt(KeyLastStreakProgressForAnim));
        }
        else
        {
            // New to this device, but the player may have come far in it on another.
            SetShown(CurrentStreak, CurrentStreak);
            prefs.SetLong(KeyStreakStartTime, StartTime);
        }

        IsStarted = true;
        EventManager.SendSimpleEvent(Events.CurrentSuperStreakUpdated);
    }

    /// <summary>A milestone pays once in an event: when its highest streak comes there first.</summary>
    public bool IsRewardDue(int streak, int previousHighest) => streak > previousHighest && IsMileStoneStreak(streak);

    public void AddOneTimeReward(int streak, int previousHighest)
    {
        if (!IsRewardDue(streak, previousHighest))
            return;
        foreach (var reward in GetBenefit(streak)?.oneTimeRewards ?? [])
            Inventory.Instance?.ApplyOperation(new Inventory.OperationAddItem(reward.type, NameOf(reward), reward.min));
    }

    public void DebugLogStreak() => Log.Info($"Current streak: {CurrentStreak} Last: {LastStreak} Current Highest: {CurrentHighestStreak}");

    /// <summary>What it is booked under. Without its name, an outfit or a gift would change another one that the player owns.</summary>
    public static string NameOf(GiftConfig.GiftBucketReward reward) =>
        reward.type == Inventory.ItemTypes.LevelBoundInventoryItem ? reward.levelBound.ToString() : reward.stringId;
}
