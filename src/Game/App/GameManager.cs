using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>The flow of the game from screen to screen.</summary>
public sealed partial class GameManager : SceneSingleton<GameManager, SingletonPolicyDontDestroy>
{
    private const float WipeSeconds = 0.45f;

    private LevelCatalogue? m_levels;

    /// <summary>The game was never started on this device before.</summary>
    public bool IsFirstStart { get; set; }

    /// <summary>Replaceable, so that a test can play a level of its own.</summary>
    public LevelCatalogue Levels
    {
        get => m_levels ??= new LevelCatalogue(World.Content);
        set => m_levels = value;
    }

    public int m_currentLevelIndex { get; set; }
    public Board.Level? CurrentLevel => Levels.Get(m_currentLevelIndex);
    public string CurrentLevelName => CurrentLevel?.assetName ?? "unknown";
    public GamePlayMode CurrentGamePlayMode { get; set; }
    public int LevelsCount => Levels.Count;
    public int LocalLevelsCount => Levels.Count;
    public bool IsGlintGeneratorEnabledForTheLevel => false;
    public bool IsDoubleScoreActiveInCurrentLevel => false;
    public int LeagueScore { get; private set; }
    public int TokenAmount { get; private set; }
    public int BingoTokenAmount { get; private set; }

    public void AddLeagueScore(int score) => LeagueScore += score;

    public void AddGlintGeneratorScore(int score)
    {
        // The generator event isn't running yet.
    }

    public void AddTokenAmount(int amount) => TokenAmount += amount;

    public void AddBingoTokenAmount(int amount) => BingoTokenAmount += amount;

    /// <summary>Opens the level scene with a level by its index. From another level, the screen closes and opens again.</summary>
    public void StartLevel(int index)
    {
        m_currentLevelIndex = Math.Clamp(index, 0, Math.Max(0, LevelsCount - 1));
        if (Level.LevelManager.Instance != null && PopupManager.Instance is { Transition: { } transition })
        {
            transition.TransitionTime = WipeSeconds;
            transition.FadeOut(() => StartLevel(false));
        }
        else
        {
            StartLevel(false);
        }
    }

    public void StartNextLevel() => StartLevel((m_currentLevelIndex + 1) % Math.Max(1, LevelsCount));

    /// <summary>Where the player left off; whoever has won them all begins anew.</summary>
    public void StartLastLevel() => StartLevel((GameProgress.Instance?.LastLevelIndex ?? 0) % Math.Max(1, LevelsCount));

    /// <summary>A level is won, so the next one is reached.</summary>
    public void SaveLevelWon(int index)
    {
        if (GameProgress.Instance is { } progress && progress.LastLevelIndex <= index)
            progress.SetLastLevelIndex(index + 1);
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (AudioManager.Instance is not { } audio)
            return;
        if (paused)
            AudioWrapper.Instance.PauseMusic();
        audio.Object.SetActive(!paused);
        if (!paused)
            AudioWrapper.Instance.ResumeMusic();
    }
}
