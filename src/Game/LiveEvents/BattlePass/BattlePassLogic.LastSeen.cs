using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Where the player saw the pass last, so that its screen can show what has come since.</summary>
public sealed partial class BattlePassLogic
{
    private const string KeyLastProgress = "keyBattlePassLastProgress";
    private const string KeyLastMilestone = "keyBattlePassLastMilestone";
    private const string KeyLastRepeatRewardUnclaim = "keyBattlePassRepeatRewardUnclaim";
    private const string KeyStartTime = "keyBattlePassStartTime";

    public int GetLastProgress => UserPrefs.Instance?.GetInt(KeyLastProgress) ?? 0;

    public int GetLastMilestone => UserPrefs.Instance?.GetInt(KeyLastMilestone, GetDefaultMileston) ?? GetDefaultMileston;

    public int GetLastRepeatRewardUnclaim => UserPrefs.Instance?.GetInt(KeyLastRepeatRewardUnclaim) ?? 0;

    public void SaveLastProgress(int progress) => UserPrefs.Instance?.SetInt(KeyLastProgress, progress);

    public void SaveLastMilestone(int milestone) => UserPrefs.Instance?.SetInt(KeyLastMilestone, milestone);

    public void SaveRepeatRewardUnclaim(int count) => UserPrefs.Instance?.SetInt(KeyLastRepeatRewardUnclaim, count);

    /// <summary>The pass has been seen as it is now.</summary>
    public void SaveLastSeen()
    {
        SaveLastProgress(Progress);
        SaveLastMilestone(Milestone);
        SaveRepeatRewardUnclaim(RepeatRewardUnclaimed);
        UserPrefs.Instance?.Save();
    }

    /// <summary>A new season has nothing to show yet.</summary>
    public override void Restore()
    {
        if (UserPrefs.Instance is not { } prefs || prefs.GetLong(KeyStartTime) == StartTime)
            return;
        prefs.SetLong(KeyStartTime, StartTime);
        SaveLastSeen();
    }
}
