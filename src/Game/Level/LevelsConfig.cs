using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>Which levels were downloaded, and easier ones for players who are stuck. Stored and sent as JSON.</summary>
public sealed class LevelsConfig
{
    /// <summary>Names by saga index; where one is empty, the built-in level is played.</summary>
    public string[]? downloadedLevels;

    public string[]? questLevels;
    public List<SafetyLevel> safetyLevels = [];

    /// <summary>The level to play in the place of this one, or none. Once it has helped, it stays until the player moves on.</summary>
    public SafetyLevel? FindSafetyLevel(string assetName)
    {
        if (safetyLevels.Find(level => level.OrigAssetLevelName == assetName) is not { } safety || GameProgress.Instance is not { } progress)
            return null;
        if (!progress.IsSafetyNetEnabledForCurrentLevel())
        {
            double seconds = (progress.World.Time.UtcNow - progress.GetLastAttemptUtcTime()).TotalSeconds;
            if (progress.GetLastLevelAttempts() < safety.maxAttempts || seconds < safety.delaySeconds)
                return null;
        }

        progress.UpdateSafetyNetLevelIndex();
        return safety;
    }

    public sealed class SafetyLevel
    {
        public string? origAssetName;
        public string? safeAssetName;
        public int maxAttempts = 5;
        public int delaySeconds = 300;

        public string OrigAssetLevelName => origAssetName ?? "";

        public bool IsValid =>
            !string.IsNullOrEmpty(origAssetName) && !string.IsNullOrEmpty(safeAssetName) && origAssetName != safeAssetName
            && maxAttempts >= 0 && delaySeconds >= 0;
    }
}
