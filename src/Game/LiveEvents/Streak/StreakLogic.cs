using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>Levels won in a row, which bring birds to the next start. The server knows what each step brings; only the device counts them.</summary>
public sealed class StreakLogic : EventLogic
{
    private const string KeyStreakStartTime = "streak_start";
    private const string KeyStreakProgress = "streak_progress";
    private const string KeyLastStreakProgress = "streak_progress_last";
    private const string KeyPopupShown = "streak_popup_shown";

    public static StreakLogic? Running => MiniEventManager.Running<StreakLogic>() is { Length: > 0 } logic ? logic : null;

    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Streak;

    public override void MakeUp() => MadeUpStreak.Schedule();

    public override bool IsDroppedByStatus => true;

    public override bool IsActive => IsStarted;

    public bool IsStarted { get; set; }

    /// <summary>The player has been told what a streak is, in this very event.</summary>
    public bool IsPopupShown
    {
        get => UserPrefs.Instance?.GetLong(KeyPopupShown) == StartTime;
        set => UserPrefs.Instance?.SetLong(KeyPopupShown, value ? StartTime : 0);
    }

    public long StartTime => Info.startTime;

    public int CurrentStreak { get; private set; }

    /// <summary>As the player has seen it last.</summary>
    public int LastStreak { get; private set; }

    public bool IsGenerousStreak => Info.isGenerousStreak;

    /// <summary>What a level begins with, for each step from 0 on.</summary>
    public StreakBenefitInfo[] Benefits => Info.streakBenefits;

    public int Length => Benefits.Length;

    public StreakBenefitInfo CurrentBenefit => BenefitOf(CurrentStreak);

    public StreakBenefitInfo PreviousBenefit => BenefitOf(LastStreak);

    public int AfterWin(int streak) => Math.Min(streak + 1, Length - 1);

    public int AfterLoss(int streak) => IsGenerousStreak ? Math.Max(streak - 1, 0) : 0;

    public void Set(int current, int last)
    {
        (CurrentStreak, LastStreak) = (current, last);
        if (UserPrefs.Instance is not { } prefs)
            return;
        prefs.SetInt(KeyStreakProgress, current);
        prefs.SetInt(KeyLastStreakProgress, last);
    }

    public void StoreStart() => UserPrefs.Instance?.SetLong(KeyStreakStartTime, StartTime);

    public override void Restore()
    {
        if (UserPrefs.Instance is not { } prefs)
            return;
        if (prefs.GetLong(KeyStreakStartTime) == StartTime)
        {
            (CurrentStreak, LastStreak) = (prefs.GetInt(KeyStreakProgress), prefs.GetInt(KeyLastStreakProgress));
        }
        else
        {
            Set(0, 0);
            StoreStart();
        }

        IsStarted = true;
        EventManager.SendSimpleEvent(Events.CurrentStreakUpdated);
    }

    public void DebugLogStreak() => Log.Info($"Current streak: {CurrentStreak} Last streak: {LastStreak}\nCurrent bonus: {CurrentBenefit.scoreBonus}");

    /// <summary>The server may have shortened its list since.</summary>
    public StreakBenefitInfo BenefitOf(int streak) => Benefits[Math.Min(Length - 1, streak)];
}
