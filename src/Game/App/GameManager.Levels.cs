using Plumora.Engine;

namespace Plumora.Game.App;

/// <summary>What others ask of the levels' catalogue.</summary>
public sealed partial class GameManager
{
    private LevelCatalogue? m_levels;

    /// <summary>Replaceable, so that a test can play a level of its own.</summary>
    public LevelCatalogue Levels
    {
        get => m_levels ??= new LevelCatalogue(World.Content);
        set => m_levels = value;
    }

    /// <summary>Numbers of levels, counted from 1, after which the next one begins without a way home.</summary>
    public int[] m_forcedFlowLevels { get; set; } = [1];

    public string LevelsTag => Levels.LevelsTag;
    public int LevelsCount => Levels.LevelsCount;
    public int LocalLevelsCount => Levels.LocalLevelsCount;
    public int QuestLevelsCount => Levels.QuestLevelsCount;
    public bool LevelZipFileExists => Levels.LevelZipFileExists;
    public bool LevelSeedsZipFileExists => Levels.LevelSeedsZipFileExists;

    public bool IsForcedFlowLevel(int levelIndex) => CurrentGamePlayMode == GamePlayMode.Saga && m_forcedFlowLevels.Contains(levelIndex + 1);

    /// <summary>The saga's newest levels are fetched again once the peak league is over.</summary>
    public void OnAfterChampionsLeague()
    {
        Levels.LoadLocalLevelsData(seedsOnly: false);
        Levels.LoadLevelsDataFromAssets(TellWriteError);
    }
}
