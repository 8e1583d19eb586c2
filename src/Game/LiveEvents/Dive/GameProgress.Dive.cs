namespace Plumora.Game.Player;

public sealed partial class GameProgress
{
    public int GetLastHatchlingLevelAttempts() => Prefs.GetInt("LastHatchlingLevelAttemptsSynced") + GetLastHatchlingLevelAttemptsLocal();

    public void IncLastHatchlingDiveLevelAttempts(int attempts) =>
        Prefs.SetInt("LastHatchlingLevelAttemptsLocal", GetLastHatchlingLevelAttemptsLocal() + attempts);

    public void SetLastHatchlingLevelAttemptsSynced(int attempts) => Prefs.SetInt("LastHatchlingLevelAttemptsSynced", attempts);

    public int GetLastHatchlingLevelAttemptsLocal() => Prefs.GetInt("LastHatchlingLevelAttemptsLocal");

    public void ResetLastHatchlingLevelAttemptsLocal() => Prefs.SetInt("LastHatchlingLevelAttemptsLocal", 0);

    public void ResetLastHatchlingLevelAttempts()
    {
        SetLastHatchlingLevelAttemptsSynced(0);
        ResetLastHatchlingLevelAttemptsLocal();
    }
}
