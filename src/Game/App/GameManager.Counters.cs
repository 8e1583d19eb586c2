namespace Plumora.Game.App;

/// <summary>What a level collects, and what it leaves for the island.</summary>
public sealed partial class GameManager
{
    public bool IsPyrraAndVexelActivated { get; set; }

    public bool IsThudraActivated { get; set; }

    public bool IsPyrraVexelThudraActivated { get; set; }

    public bool CanAddGlintGeneratorScore { get; set; }

    /// <summary>The number on the labels of the raid.</summary>
    public int UILevelIndex { get; set; }

    public void ClearPlayoutData()
    {
    }

    public float DefaultTimeScale { get; set; } = 1;

    public bool IsInGame => Level.LevelManager.Instance != null;

    public bool IsLivesEnabled => Player.GameProgress.Instance?.LastLevelIndex >= Player.GameConfig.LivesEnabledAtLevel;

    public void SetLeagueScore(int score) => LeagueScore = score;
}
