namespace Plumora.Game.Level;

/// <summary>Which levels are played, and what stands in for those that a player fails too often.</summary>
public sealed partial class LevelsConfig
{
    /// <summary>Names by saga index; where one is empty, the built-in level is played.</summary>
    public string[]? downloadedLevels;

    public string[]? questLevels;
    public List<SafetyLevel> safetyLevels = [];

    public SafetyLevel? FindSafetyLevel(string assetName) => null;

    public sealed partial class SafetyLevel
    {
        public string? origAssetName;
        public string? safeAssetName;
        public int maxAttempts = 5;
        public int delaySeconds = 300;
    }
}
