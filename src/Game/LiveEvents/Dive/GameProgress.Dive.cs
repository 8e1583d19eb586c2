/*
 * Keeps the count of attempts at the current dive level in two saved parts: what the server has
 * confirmed, and what was added here since. Readers get the sum, new attempts go to the local
 * part, and FollowDive takes over the server's part from its record.
 */
using srv;

namespace Plumora.Game.Player;

public sealed partial class GameProgress
{
    public int GetLastHatchlingLevelAttempts() => Prefs.GetInt("LastHatchlingLevelAttemptsSynced") + GetLastHatchlingLevelAttemptsLocal();

    public void IncLastHatchlingDiveLevelAttempts(int attempts) =>
        Prefs.SetInt("LastHatchlingLevelAttemptsLocal", GetLastHatchlingLevelAttemptsLocal() + attempts);

    public void SetLastHatchlingLevelAttemptsSynced(int attempts) => Prefs.SetInt("LastHatchlingLevelAttemptsSynced", attempts);

    /// <summary>Attempts that the server hasn't heard of go on: one may be in the middle. Those at a level of another dive are over.</summary>
    public void FollowDive(HatchlingDiveData dive)
    {
        SetLastHatchlingLevelAttemptsSynced(dive.lastLevelAttempt);
        // The start time tells one dive from another. With 2 synced and 1 local the sum stays 3 in
        // the same dive, but drops to 2 when a new one has begun.
        if (Prefs.GetLong("LastHatchlingDiveStart") == dive.startTime)
            return;
        Prefs.SetLong("LastHatchlingDiveStart", dive.startTime);
        ResetLastHatchlingLevelAttemptsLocal();
    }

    public int GetLastHatchlingLevelAttemptsLocal() => Prefs.GetInt("LastHatchlingLevelAttemptsLocal");

    public void ResetLastHatchlingLevelAttemptsLocal() => Prefs.SetInt("LastHatchlingLevelAttemptsLocal", 0);

    public void ResetLastHatchlingLevelAttempts()
    {
        SetLastHatchlingLevelAttemptsSynced(0);
        ResetLastHatchlingLevelAttemptsLocal();
    }
}
