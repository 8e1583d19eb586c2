using System.Text.Json;
using Plumora.Board;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Quests;
using Plumora.Game.Services;

namespace Plumora.Game.App;

/// <summary>Books what came of a level. Belongings, events and progress change in one fixed order, which is also the server's.</summary>
public sealed partial class GameManager
{
    private const string NotedWinKey = "NotedWin";
    private const int LevelsWithWalletCheck = 3;
    private const int NewThresholdWanted = -100;

    public LevelResult LastLevelResult { get; private set; }

    public LevelDifficultyGroups LastLevelDifficulty { get; private set; }

    /// <summary>
    /// The rules say that the level is won. From here on the win is safe: if the game is closed before it is booked, it is booked then.
    /// </summary>
    public void NoteWin(int totalCoins, int campaignTokens, int collectEventTokens, int collectedRaidTokens, int collectedBingoTokens, int lives)
    {
        foreach (var companion in Features.Of<ILevelCompanion>())
            companion.NoteWin(m_notes);
        var win = Describe(totalCoins, campaignTokens, collectEventTokens, collectedRaidTokens, collectedBingoTokens);
        win.lives = lives;
        UserPrefs.Instance?.SetString(NotedWinKey, JsonSerializer.Serialize(win, Records.Plain));
    }

    /// <summary>Books a win. The life that the attempt took is given back by whoever knows of it.</summary>
    public void HandleLevelCompleted(
        int totalCoins, int campaignTokens, int collectEventTokens, int collectedRaidTokens, int collectedBingoTokens, bool skipPlayerStatusUpdate) =>
        Book(Describe(totalCoins, campaignTokens, collectEventTokens, collectedRaidTokens, collectedBingoTokens), IsLevelStartedByMe, skipPlayerStatusUpdate);

    /// <summary>Books a loss, also when the player gives up.</summary>
    public void HandleLevelFailed()
    {
        LastLevelResult = LevelResult.Fail;
        LastLevelDifficulty = DifficultyOfCurrentLevel;
        foreach (var companion in Features.Of<ILevelCompanion>())
            companion.BookLoss(m_notes);
        ReliefSystemManager.Instance?.SendReliefThresholdToServer();
        UserAcquisitionDataManager.Instance?.UpdateLoseCount();
        EventManager.SendSimpleEvent(Events.LevelFailed);
        GameClient.Instance?.PlayerStatus(false, nameof(HandleLevelFailed));
    }

    /// <summary>The level is left before a move, and with it its scene.</summary>
    public void HandleLevelQuit()
    {
        foreach (var companion in Features.Of<ILevelCompanion>())
            companion.BookQuit(m_notes);
        GameClient.Instance?.PlayerStatus(false, nameof(HandleLevelQuit));
        LastLevelResult = LevelResult.Quit;
        if (CurrentGamePlayMode == GamePlayMode.Event && CurrentQuest is { } quest)
            GoToQuestIsland(quest, resetLastLevelResult: true, hasComeFromLevel: true);
        else
            GoToIsland(fromLevel: true, fromQuestIsland: false);
    }

    /// <summary>For testers: the next level of the saga is won without being played.</summary>
    public void CheatCompleteNextLevel(int collectEventTokens)
    {
        const int MovesLeft = 5, BirdsLeft = 1;
        PrepareLevelToStart(isSafetyNetEnabled: true);
        IsLevelStartedByMe = false;
        UpdateLastGamePlayMode();
        SetStreakForLevel(false);
        var outfits = Inventory.Instance?.GetFilteredOutfitItems() ?? [];
        HandleLevelCompleted(
            GameConfig.CalculateLevelWinCoins(MovesLeft, BirdsLeft) + GameConfig.CalculateOutfitLevelWinCoins(outfits),
            GameConfig.CalculateLevelWinCampaignTokens(MovesLeft, BirdsLeft) + GameConfig.CalculateOutfitLevelWinCampaignTokens(outfits),
            collectEventTokens, 0, 0, skipPlayerStatusUpdate: false);
        GoToIsland(fromLevel: true, fromQuestIsland: false);
    }

    private LevelDifficultyGroups DifficultyOfCurrentLevel => CurrentLevel?.levelParams.difficultyGroup ?? LevelDifficultyGroups.Average;

    private LevelWin Describe(int totalCoins, int campaignTokens, int collectEventTokens, int collectedRaidTokens, int collectedBingoTokens) => new()
    {
        mode = CurrentGamePlayMode,
        levelIndex = m_currentLevelIndex,
        levelName = CurrentLevelName,
        difficulty = DifficultyOfCurrentLevel,
        questId = CurrentGamePlayMode == GamePlayMode.Event ? CurrentQuest?.uniqueId : null,
        campaignId = CurrentGamePlayMode == GamePlayMode.Event ? CurrentQuest?.groupId : null,
        totalCoins = totalCoins,
        campaignTokens = campaignTokens,
        collectEventTokens = collectEventTokens,
        collectedRaidTokens = collectedRaidTokens,
        collectedBingoTokens = collectedBingoTokens,
        notes = m_notes,
    };

    private void Book(LevelWin win, bool isPlayed, bool skipPlayerStatusUpdate)
    {
        LastLevelResult = LevelResult.Win;
        LastLevelDifficulty = win.difficulty;
        CanGetSuperStreakOTR = false;
        var inventory = Inventory.Instance;
        inventory?.ApplyOperation(new Inventory.OperationLevel(
            true, win.levelIndex, win.totalCoins, win.campaignTokens, win.questId, win.campaignId, win.collectEventTokens, win.mode == GamePlayMode.Peak ? 1 : 0), false);
        if (win.collectedRaidTokens > 0)
            inventory?.ApplyOperation(new Inventory.OperationUpdateRaidToken(win.collectedRaidTokens));
        if (MiniEventManager.Instance is { IsBingoRunning: true })
            inventory?.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.BingoToken, "", win.collectedBingoTokens));
        foreach (var companion in Features.Of<ILevelCompanion>())
            companion.BookWin(win.notes);
        DynamicLevelMoveCountManager.Instance?.SendLevelPassRate(win.levelIndex, GameProgress.Instance?.GetLastLevelAttempts() ?? 0);
        if (ReliefSystemManager.Instance is { CurrentThresholdValue: NewThresholdWanted } relief)
            relief.SendReliefThresholdToServer();
        UserAcquisitionDataManager.Instance?.UpdateWinCount();
        EventManager.SendSimpleEvent(Events.LevelCompleted);
        if (isPlayed)
            TellGains(win);
        MoveOn(win);
        // All of it reaches the disk together, or the win stays noted.
        UserPrefs.Instance?.DeleteKey(NotedWinKey);
        inventory?.Save();
        if (!skipPlayerStatusUpdate)
            GameClient.Instance?.PlayerStatus(IsWalletCheckDue, nameof(HandleLevelCompleted));
    }

    private static bool IsWalletCheckDue =>
        Hatch.Services is { CurrentPaymentStatus: HatchServices.PaymentStatus.Initialized } && GameProgress.Instance?.LastLevelIndex < LevelsWithWalletCheck;

    private static void TellGains(LevelWin win)
    {
        TellGain("Soft", win.totalCoins, win.levelName);
        if (win.campaignTokens > 0)
            TellGain("Campaign", win.campaignTokens, win.levelName);
    }

    private static void TellGain(string currency, int amount, string level) => GameAnalytics.Send("currency_gain", new Dictionary<string, string>
    {
        ["currency"] = currency,
        ["amount_cur"] = amount.ToString(System.Globalization.CultureInfo.InvariantCulture),
        ["action"] = "level_complete",
        ["sub_action"] = level,
    });

    private void MoveOn(LevelWin win)
    {
        if (GameProgress.Instance is not { } progress)
            return;
        switch (win.mode)
        {
            case GamePlayMode.Saga or GamePlayMode.Peak:
                // Won again from the list of levels, it leads nowhere new.
                if (win.levelIndex >= progress.LastLevelIndex && progress.LastLevelIndex + 1 <= LevelsCount)
                    progress.SetLastLevelIndex(progress.LastLevelIndex + 1);
                progress.ResetLastLevelAttempts();
                break;
            case GamePlayMode.Event:
                QuestManager.Instance?.ResetLastLevelAttempts();
                break;
            case GamePlayMode.Dive:
                progress.ResetLastHatchlingLevelAttempts();
                break;
        }
    }

    /// <summary>The level was left, or the game closed, between the last move and the booking.</summary>
    public void BookNotedWin()
    {
        if (UserPrefs.Instance is not { } prefs || prefs.GetString(NotedWinKey) is not { Length: > 0 } text)
            return;
        try
        {
            if (JsonSerializer.Deserialize<LevelWin>(text, Records.Plain) is not { } win)
                return;
            if (win.lives > 0)
                Inventory.Instance?.AddLives(win.lives, false);
            Book(win, isPlayed: true, skipPlayerStatusUpdate: true);
            Log.Info($"GameManager :: {win.levelName} was won before the game was closed");
        }
        catch (JsonException fault)
        {
            prefs.DeleteKey(NotedWinKey);
            Log.Error("GameManager :: a noted win can't be read: " + fault.Message);
        }
    }

    /// <summary>Whoever plays now may have a win of their own waiting.</summary>
    private void OnUserChanged()
    {
        if (!IsInGame)
            BookNotedWin();
    }
}
