using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;
using Plumora.Game.Quests;

namespace Plumora.Game.App;

/// <summary>The level that the next press of a play button starts, and what an attempt at it begins with.</summary>
public sealed partial class GameManager
{
    public GamePlayMode LastGamePlayMode { get; set; }

    /// <summary>Begun by <see cref="StartLevel(bool)"/>, not booked by a cheat.</summary>
    public bool IsLevelStartedByMe { get; set; }

    public bool IsFirstTry { get; set; }

    /// <summary>What events have noted for the current attempt.</summary>
    public LevelNotes LevelNotes { get; set; } = new();

    public int CurrentQuestLevelIndex => -1;

    public string CurrentLevelHash => CurrentLevel?.levelHash ?? "unknown";

    /// <summary>The number that the player knows the level by, less one.</summary>
    public int GetLevelIndex() => m_currentLevelIndex;

    public Board.Level? GetCurrentLevel(bool checkHatchlingDive) => CurrentLevel;

    public void PrepareLevelToStart(bool isSafetyNetEnabled) =>
        m_currentLevelIndex = (GameProgress.Instance?.LastLevelIndex ?? 0) % Math.Max(1, LevelsCount);

    public void StartLevel(bool isScreenShotMode)
    {
        IsLevelStartedByMe = true;
        LastGamePlayMode = CurrentGamePlayMode;
        SetStreakForLevel(false);
        World.Scenes.Load(LevelScene.Name);
    }

    /// <summary>Called before every attempt.</summary>
    public void SetStreakForLevel(bool debug)
    {
        LevelNotes = new LevelNotes();
        foreach (var companion in Features.Of<ILevelCompanion>())
            companion.PrepareLevel(LevelNotes);
    }

    public void UpdateFirstTryValue() => IsFirstTry = GameProgress.Instance?.GetLastLevelAttempts() == 1;

    public void ResetPreGameBoosters() => IsPyrraAndVexelActivated = IsThudraActivated = IsPyrraVexelThudraActivated = false;

    public void GoToIsland(bool hasCameFromLevel, bool resetLastResult) => StartLastLevel();

    public void GoToQuestIsland(CompleteLevelsQuest? quest, bool resetLastResult, bool hasCameFromLevel) => StartLastLevel();

    public bool NeedDownloadContentForLevelIndex(int levelIndex) => false;
}
