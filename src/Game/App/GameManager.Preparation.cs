using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Quests;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.App;

/// <summary>The level that the next press of a play button starts, and what an attempt at it begins with.</summary>
public sealed partial class GameManager
{
    /// <summary>So many levels long the saga stays at one shore.</summary>
    private const int LevelsAtShore = 10;

    private const int DiveRoom = 11;

    private Routine? m_catchingUp;

    private Board.Level? m_currentLevel;
    private Board.Level? m_currentLevelHatchlingDive;
    private Board.Level? m_currentLevelRaid;
    private int m_currentQuestLevelIndex;
    private int m_currentDiveLevelIndex;
    private int m_currentRaidLevelIndex;

    /// <summary>Of the level that is prepared.</summary>
    public GamePlayMode CurrentGamePlayMode { get; set; }

    /// <summary>Of the level that was started last.</summary>
    public GamePlayMode LastGamePlayMode { get; private set; }

    /// <summary>In the saga, whatever is played.</summary>
    public int m_currentLevelIndex { get; set; }

    public int AnalyticRaidLevelIndex { get; private set; }
    public int AnalyticRaidRepeatLevelIndex { get; private set; } = -1;
    public bool WasLastLevelPeakLevel { get; private set; }

    /// <summary>The quest being played, or none.</summary>
    public CompleteLevelsQuest? CurrentQuest { get; set; }

    /// <summary>Whether the quest level being played may still give its reward; the level's own flow knows.</summary>
    public Func<bool> CanQuestLevelBeRewarded { get; set; } = () => true;

    public GameThemeData CurrentTheme { get; } = new();

    /// <summary>What the streak events gave to this attempt; none and -1 while they don't run.</summary>
    public StreakBenefitInfo? m_currentStreakBenefit { get; set; }

    public int CurrentStreak { get; set; } = -1;
    public SuperStreakBenefitInfo? CurrentSuperStreakBenefit { get; set; }
    public int CurrentSuperStreak { get; set; } = -1;
    public int CurrentGlintGeneratorStreak { get; set; } = -1;
    public int CurrentTreasureHuntStreak { get; set; } = -1;

    /// <summary>What events have noted for the current attempt.</summary>
    public LevelNotes LevelNotes { get; private set; } = new();

    /// <summary>Testers begin with everything that a streak can bring.</summary>
    public bool IsStreakForced { get; private set; }

    public bool IsFirstTry { get; private set; }

    /// <summary>Begun by <see cref="StartLevel(bool)"/>, not booked by a cheat.</summary>
    public bool IsLevelStartedByMe { get; private set; }

    public int CurrentQuestLevelIndex => CurrentGamePlayMode == GamePlayMode.Event ? m_currentQuestLevelIndex : -1;

    /// <summary>The level being played or about to be, in every mode.</summary>
    public Board.Level? CurrentLevel => GetCurrentLevel(true);

    public string CurrentLevelName => CurrentLevel?.assetName ?? "unknown";

    public string CurrentLevelHash => CurrentLevel?.levelHash ?? "unknown";

    public bool IsGoingHomeAfterBattle => LastGamePlayMode is not (GamePlayMode.Dive or GamePlayMode.Raid);

    public bool IsDoubleScoreActiveInCurrentLevel
    {
        get
        {
            var difficulty = CurrentLevel?.levelParams.difficultyGroup ?? LevelDifficultyGroups.Average;
            return difficulty == LevelDifficultyGroups.Extreme && GameConfig.IsDoubleScoreInHardLevels
                || difficulty == LevelDifficultyGroups.Nightmare && GameConfig.IsDoubleScoreInExtremeLevels
                || GameConfig.IsDoubleScoreInBonusMode && CurrentGamePlayMode == GamePlayMode.Event && QuestManager.Instance is { IsMainCampaignCompleted: true };
        }
    }

    private static bool IsPeakLeagueActive => PeakLeagueManager.Instance is { IsActive: true };

    /// <summary>The number that the player knows the level by, less one.</summary>
    public int GetLevelIndex() => CurrentGamePlayMode switch
    {
        GamePlayMode.Peak => PeakLeagueManager.Instance?.Progress ?? -1,
        GamePlayMode.Event => m_currentQuestLevelIndex,
        GamePlayMode.Dive => m_currentDiveLevelIndex,
        GamePlayMode.Raid => m_currentRaidLevelIndex,
        _ => m_currentLevelIndex,
    };

    public Board.Level? GetCurrentLevel(bool checkHatchlingDive) => CurrentGamePlayMode switch
    {
        GamePlayMode.Raid when checkHatchlingDive => m_currentLevelRaid,
        GamePlayMode.Dive when checkHatchlingDive => m_currentLevelHatchlingDive,
        _ => m_currentLevel,
    };

    public bool IsCurrentQuest(CompleteLevelsQuest? quest) => quest != null && CurrentQuest?.uniqueId == quest.uniqueId;

    public void UpdateLastGamePlayMode() => LastGamePlayMode = CurrentGamePlayMode;

    /// <summary>The next level of the saga, or of the peak league once the saga is finished.</summary>
    public void PrepareLevelToStart(bool isSafetyNetEnabled) => PrepareLevel(GameProgress.Instance?.LastLevelIndex ?? 0, isSafetyNetEnabled);

    public void PrepareQuestLevelToStart(CompleteLevelsQuest quest, bool isSafetyNetEnabled)
    {
        CurrentGamePlayMode = GamePlayMode.Event;
        CurrentQuest = quest;
        m_currentQuestLevelIndex = quest.CurrentLevelIndex;
        if (quest.CurrentLevelName is not { Length: > 0 } name)
            return;
        m_currentLevel = FindLevel(name, isSafetyNetEnabled);
        WasLastLevelPeakLevel = false;
    }

    public void PrepareDiveLevelToStart(bool isSafetyNetEnabled)
    {
        if (HatchlingDiveManager.Instance is not { IsHatchlingDiveRunning: true, Data: { } dive })
            return;
        CurrentGamePlayMode = GamePlayMode.Dive;
        m_currentDiveLevelIndex = dive.progress;
        if (dive.levelNames.Length > 0 && dive.GetLevelName() is { Length: > 0 } name)
            m_currentLevelHatchlingDive = FindLevel(name, isSafetyNetEnabled);
        if (m_rooms is { Length: > 0 } rooms)
            SetGameThemeData(rooms[Math.Min(DiveRoom, rooms.Length - 1)]);
    }

    public void PrepareRaidLevelToStart(bool isSafetyNetEnabled)
    {
        if (MiniEventManager.Instance is not { IsRaidRunning: true, RaidLogic: { } raid })
            return;
        CurrentGamePlayMode = GamePlayMode.Raid;
        m_currentRaidLevelIndex = raid.GetCurrentLevelIndex();
        if (raid.IsRepeatRoad)
            AnalyticRaidRepeatLevelIndex = m_currentRaidLevelIndex;
        else
            AnalyticRaidLevelIndex = m_currentRaidLevelIndex;
        m_currentLevelRaid = FindLevel(raid.GetCurrentLevelName(), isSafetyNetEnabled);
        SetGameThemeData("base", BossBackground(m_currentLevelRaid) ?? m_raidRoom.m_ingameDecoName, DefaultUi);
    }

    /// <summary>Waits until everything has switched to the player who has just logged in.</summary>
    public void DelayedPrepareLevelToStart() => StartRoutine(PrepareOnceUserChanged());

    /// <summary>A background that stays the same is kept from level to level.</summary>
    public void SetGameThemeData(string themeRoomId, string background, string ui)
    {
        CurrentTheme.themeRoomID = themeRoomId;
        CurrentTheme.ingameUiName = ui;
        if (CurrentTheme.ingameBackgroundName == background)
            return;
        CurrentTheme.ingameBackgroundName = background;
        CurrentTheme.ingameBackground = null;
        CurrentTheme.ingameBackgroundInstance?.Remove();
        CurrentTheme.ingameBackgroundInstance = null;
    }

    /// <summary>Starts the level that is prepared.</summary>
    public void StartLevel(bool isScreenShotMode)
    {
        IsLevelStartedByMe = true;
        UpdateLastGamePlayMode();
        m_playout.ClearData();
        SetStreakForLevel(false);
        LoadGameLevelScene(force: true, isScreenShotMode);
    }

    /// <summary>
    /// Called before every attempt. What events store and send here is as if the level were lost: leaving the game in it counts as a loss.
    /// </summary>
    public void SetStreakForLevel(bool debug)
    {
        m_currentStreakBenefit = null;
        CurrentSuperStreakBenefit = null;
        CurrentStreak = CurrentSuperStreak = CurrentGlintGeneratorStreak = CurrentTreasureHuntStreak = -1;
        IsStreakForced = debug && BuildConfig.IsCheatsEnabled;
        LevelNotes = new LevelNotes();
        ForEachCompanion(companion => companion.PrepareLevel(LevelNotes));
    }

    /// <summary>At the first move of an attempt, which is counted by then.</summary>
    public void UpdateFirstTryValue() => IsFirstTry = CurrentGamePlayMode switch
    {
        GamePlayMode.Saga or GamePlayMode.Peak => GameProgress.Instance?.GetLastLevelAttempts() == 1,
        GamePlayMode.Event => CurrentQuest?.GetLastPlayedLevelAttempts() < 2,
        GamePlayMode.Dive => GameProgress.Instance?.GetLastHatchlingLevelAttempts() == 1,
        _ => false,
    };

    /// <summary>For testers: the player's progress goes there too.</summary>
    public void DebugStartLevel(int index)
    {
        GameAnalytics.currentLevelSummary.originScreen = "debug";
        PopupManager.Instance?.HideStatusBar();
        GameProgress.Instance?.SetLastLevelIndex(index);
        PrepareLevelToStart(isSafetyNetEnabled: false);
        StartLevel(isScreenShotMode: true);
    }

    public void DebugStartQuestLevel(string levelName)
    {
        GameAnalytics.currentLevelSummary.originScreen = "debug";
        PopupManager.Instance?.HideStatusBar();
        m_currentLevel = FindLevel(levelName, isSafetyNetEnabled: false);
        StartLevel(isScreenShotMode: false);
    }

    /// <summary>A level by its index, whatever the player has reached; winning it again changes no progress.</summary>
    public void PlayLevel(int index)
    {
        PrepareLevel(index, isSafetyNetEnabled: false);
        StartLevel(isScreenShotMode: true);
    }

    /// <summary>What the prepared level would have been chosen by, after a login.</summary>
    private void PrepareByMode()
    {
        switch (CurrentGamePlayMode)
        {
            case GamePlayMode.Event when CurrentQuest is { } quest:
                PrepareQuestLevelToStart(quest, isSafetyNetEnabled: true);
                break;
            case GamePlayMode.Dive:
                PrepareDiveLevelToStart(isSafetyNetEnabled: true);
                break;
            case GamePlayMode.Raid:
                PrepareRaidLevelToStart(isSafetyNetEnabled: true);
                break;
            default:
                PrepareLevelToStart(isSafetyNetEnabled: true);
                break;
        }
    }

    /// <summary>
    /// A slow server's answer, or what was won on another device, can come when the player is home already. What a popup shows now
    /// stays as it is.
    /// </summary>
    private IEnumerator CatchUpWithProgress()
    {
        yield return null;
        while (!IsInGame && (IslandMenus.Instance == null || PopupManager.Instance is { IsAnyOverlayOpen: true }))
            yield return null;
        if (IslandMenus.Instance != null && CurrentGamePlayMode == GamePlayMode.Saga && GameProgress.Instance is { } progress && progress.LastLevelIndex != m_currentLevelIndex)
            PrepareLevelToStart(isSafetyNetEnabled: true);
    }

    private IEnumerator PrepareOnceUserChanged()
    {
        while (Hatch.Services is { WasUserChanged: true })
            yield return null;
        PrepareByMode();
    }

    /// <summary>A level of the saga by its index.</summary>
    public void PrepareLevel(int index, bool isSafetyNetEnabled)
    {
        m_currentLevelIndex = index;
        CurrentQuest = null;
        WasLastLevelPeakLevel = IsPeakLeagueActive;
        CurrentGamePlayMode = WasLastLevelPeakLevel ? GamePlayMode.Peak : GamePlayMode.Saga;
        m_currentLevel = WasLastLevelPeakLevel
            ? FindLevel(PeakLeagueManager.Instance!.CurrentLevelName, isSafetyNetEnabled)
            : index < LevelsCount ? Levels.GetLevel(index, isSafetyNetEnabled) : null;
        var room = m_rooms.ElementAtOrDefault(RoomIndex);
        string theme = WasLastLevelPeakLevel && m_peakRoom != null ? "base" : room?.Id ?? "base";
        string ui = (WasLastLevelPeakLevel ? m_peakRoom?.m_ingameUIName : null) ?? room?.m_ingameUIName ?? DefaultUi;
        // The saga walks round the island, whatever room one comes from.
        string? background = WasLastLevelPeakLevel ? m_peakRoom?.m_ingameDecoName ?? room?.m_ingameDecoName : ShoreThing.NameOf(index / LevelsAtShore);
        SetGameThemeData(theme, BossBackground(m_currentLevel) ?? background ?? "", ui);
    }

    private Board.Level? FindLevel(string? name, bool isSafetyNetEnabled) => Levels.GetLevelByName(name, name, isSafetyNetEnabled);

    /// <summary>None when the level has no boss; empty for a boss without a place of its own.</summary>
    private string? BossBackground(Board.Level? level) =>
        level?.data.bossName is { Length: > 0 } boss ? GetBossRoom(boss)?.m_ingameDecoName ?? "" : null;

    private void SetGameThemeData(Island.RoomData room) => SetGameThemeData(room.Id, room.m_ingameDecoName, room.m_ingameUIName);
}
