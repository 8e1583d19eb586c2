using System.Text.Json;
using Plumora.Board;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.App;

/// <summary>Books what came of a level. Belongings, events and progress change in one fixed order, which is also the server's.</summary>
public sealed partial class GameManager
{
    private const string NotedWinKey = "NotedWin";
    private const int LevelsWithWalletCheck = 3;
    private const int NewThresholdWanted = -100;

    public LevelResult LastLevelResult { get; internal set; }

    public LevelDifficultyGroups LastLevelDifficulty { get; private set; }

    /// <summary>
    /// The rules say that the level is won. From here on the win is safe: if the game is closed during the party, it is booked then, or at
    /// the next start.
    /// </summary>
    public void NoteWin(WonLevel win)
    {
        if (!Road.IsBooked)
            return;
        // A level can be won without a move.
        CommitStart();
        AddCircumstances(win);
        UserPrefs.Instance?.SetString(NotedWinKey, JsonSerializer.Serialize(win, Records.Plain));
    }

    /// <summary>Books the win that is noted, and gives back the life that it cost. Without one it does nothing.</summary>
    public void BookNotedWin() => BookNotedWin(skipPlayerStatusUpdate: false);

    /// <summary>Books a win that nobody has noted. The life that the attempt took is given back by whoever knows of it.</summary>
    public void HandleLevelCompleted(
        int totalCoins, int campaignTokens, int collectEventTokens, int collectedRaidTokens, int collectedBingoTokens, bool skipPlayerStatusUpdate)
    {
        var win = new WonLevel
        {
            totalCoins = totalCoins,
            campaignTokens = campaignTokens,
            tokens = { [CollectFeature.Tokens] = collectEventTokens, [RaidTokens.Name] = collectedRaidTokens, [BingoFeature.Tokens] = collectedBingoTokens },
        };
        AddCircumstances(win);
        Book(win, IsLevelStartedByMe, skipPlayerStatusUpdate);
    }

    /// <summary>Books a loss, also when the player gives up.</summary>
    public void HandleLevelFailed()
    {
        if (!Road.IsBooked)
            return;
        CommitStart();
        LastLevelResult = LevelResult.Fail;
        LastLevelDifficulty = DifficultyOfCurrentLevel;
        ForEachCompanion(companion => companion.BookLoss(LevelNotes));
        ReliefSystemManager.Instance?.SendReliefThresholdToServer();
        UserAcquisitionDataManager.Instance?.UpdateLoseCount();
        EventManager.SendSimpleEvent(Events.LevelFailed);
        // Whoever gives up from the pause has said so already.
        if (GameAnalytics.currentLevelSummary.exitScreen != "pause_map")
            GameAnalytics.currentLevelSummary.exitScreen = "failed";
        LevelAnalytics.LevelSummary(this, LevelRoad.Of(LastGamePlayMode));
        Road.StayBehind();
        GameAnalytics.currentLevelSummary.exitScreen = "";
        GameClient.Instance?.PlayerStatus(false, nameof(HandleLevelFailed));
    }

    /// <summary>The level is left before a move, and with it its scene.</summary>
    public void HandleLevelQuit()
    {
        if (!Road.IsBooked)
        {
            Road.Leave(isQuit: true);
            return;
        }

        UndoStart();
        GameClient.Instance?.PlayerStatus(false, nameof(HandleLevelQuit));
        LastLevelResult = LevelResult.Quit;
        Road.Leave(isQuit: true);
    }

    /// <summary>
    /// One event's fault must not cost the player the level, or what the others bring. They have no part in a level that isn't booked.
    /// </summary>
    internal void ForEachCompanion(Action<ILevelCompanion> step)
    {
        if (!Road.IsBooked)
            return;
        foreach (var companion in Features.Of<ILevelCompanion>())
        {
            try
            {
                step(companion);
            }
            catch (Exception fault)
            {
                World.OnFault(companion.GetType().Name, fault);
            }
        }
    }

    private LevelDifficultyGroups DifficultyOfCurrentLevel => CurrentLevel?.levelParams.difficultyGroup ?? LevelDifficultyGroups.Average;

    private void AddCircumstances(WonLevel win)
    {
        win.mode = CurrentGamePlayMode;
        win.levelIndex = m_currentLevelIndex;
        win.levelName = CurrentLevelName;
        win.difficulty = DifficultyOfCurrentLevel;
        win.notes = LevelNotes;
        Road.Describe(win);
    }

    private void Book(WonLevel win, bool isPlayed, bool skipPlayerStatusUpdate)
    {
        CommitStart();
        LastLevelResult = LevelResult.Win;
        LastLevelDifficulty = win.difficulty;
        var road = LevelRoad.Of(win.mode);
        var inventory = Inventory.Instance;
        inventory?.ApplyOperation(new Inventory.OperationLevel(
            true, win.levelIndex, win.totalCoins, win.campaignTokens, NoneIfEmpty(win.questId), NoneIfEmpty(win.campaignId), win.TokensOf(CollectFeature.Tokens), road.PeakTokens), false);
        ForEachCompanion(companion => companion.BookWin(win));
        // It judges by the mode that is prepared, which is another one when the win comes from an earlier run.
        if (win.mode == CurrentGamePlayMode)
            DynamicLevelMoveCountManager.Instance?.SendLevelPassRate(win.levelIndex, GameProgress.Instance?.GetLastLevelAttempts() ?? 0);
        if (ReliefSystemManager.Instance is { CurrentThresholdValue: NewThresholdWanted } relief)
            relief.SendReliefThresholdToServer();
        UserAcquisitionDataManager.Instance?.UpdateWinCount();
        EventManager.SendSimpleEvent(Events.LevelCompleted);
        if (isPlayed)
            TellGains(win);
        road.MoveOn(win);
        // All of it reaches the disk together, or the win stays noted.
        UserPrefs.Instance?.DeleteKey(NotedWinKey);
        inventory?.Save();
        if (!skipPlayerStatusUpdate)
            GameClient.Instance?.PlayerStatus(IsWalletCheckDue, nameof(HandleLevelCompleted));
    }

    private static bool IsWalletCheckDue =>
        Hatch.Services is { CurrentPaymentStatus: HatchServices.PaymentStatus.Initialized } && GameProgress.Instance?.LastLevelIndex < LevelsWithWalletCheck;

    private void TellGains(WonLevel win)
    {
        TellGain(GameAnalytics.CurrencyType.Soft, win.totalCoins, win);
        if (win.campaignTokens > 0)
            TellGain(GameAnalytics.CurrencyType.Campaign, win.campaignTokens, win);
        GameAnalytics.currentLevelSummary.exitScreen = "completed";
        if (LevelManager.Instance != null)
            LevelAnalytics.LevelSummary(this, LevelRoad.Of(win.mode));
        else
            LevelAnalytics.LateLevelSummary(win);
    }

    private static void TellGain(GameAnalytics.CurrencyType currency, int amount, WonLevel win) => GameAnalytics.CurrencyGain(new GameAnalytics.CurrencyGainParams
    {
        type = currency, amount = amount, action = "level_complete", levelName = win.levelName, wonLevel = win.levelIndex + 1,
    });

    private void BookNotedWin(bool skipPlayerStatusUpdate)
    {
        if (UserPrefs.Instance is not { } prefs || prefs.GetString(NotedWinKey) is not { Length: > 0 } text)
            return;
        WonLevel? win = null;
        try
        {
            win = JsonSerializer.Deserialize<WonLevel>(text, Records.Plain);
        }
        catch (JsonException fault)
        {
            Log.Error("GameManager :: a noted win can't be read: " + fault.Message);
        }

        if (win == null)
        {
            prefs.DeleteKey(NotedWinKey);
            return;
        }

        if (win.lives > 0)
            Inventory.Instance?.AddLives(win.lives, true);
        Book(win, isPlayed: true, skipPlayerStatusUpdate);
    }

    private static string? NoneIfEmpty(string text) => text.Length > 0 ? text : null;

    /// <summary>
    /// Whoever plays now may have a start or a win of their own waiting, and has paid for nothing here. Nobody is about to move in. What the
    /// other player has begun waits in their file.
    /// </summary>
    private void OnUserChanged()
    {
        (m_start, m_gift) = (null, null);
        LastUnlockedHatchling = "";
        if (IsInGame)
            return;
        UndoNotedStart();
        BookNotedWin();
    }
}
