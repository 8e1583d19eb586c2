/*
 * Works out how many extra moves a player gets after repeated attempts at a level. UpdateFromData
 * stores the server's thresholds in the preferences; CalculateBonusMoveFromRelief resets the
 * Current values, loads them for the road being played and turns the percentage into moves.
 * SendReliefThresholdToServer later reads those same values, so the calculation has to come first.
 */
using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Level;

/// <summary>Gives more and more moves to a player who keeps failing at one level.</summary>
public sealed class ReliefSystemManager : SceneSingleton<ReliefSystemManager, SingletonPolicyDontDestroy>
{
    public const string KEY_SAGA_RELIEF_THRESHOLD = "RS_CurrentSagaLevelReliefThreshold";
    public const string KEY_EVENT_RELIEF_THRESHOLD = "RS_CurrentEventLevelReliefThreshold";

    /// <summary>Where nothing else is known.</summary>
    public const int FallbackThreshold = 4;

    public enum ReliefGameMode
    {
        Unknown = 0,
        Saga = 1,
        Event = 2,
    }

    /// <summary>The attempt at which the help begins, as the server last told it; -1 before.</summary>
    public int RS_CurrentSagaLevelReliefThreshold
    {
        // Gives -1 both when nothing is stored and when there are no preferences at all.
        get => UserPrefs.Instance?.GetInt(KEY_SAGA_RELIEF_THRESHOLD, -1) ?? -1;
        set => UserPrefs.Instance?.SetInt(KEY_SAGA_RELIEF_THRESHOLD, value);
    }

    public int RS_CurrentEventLevelReliefThreshold
    {
        get => UserPrefs.Instance?.GetInt(KEY_EVENT_RELIEF_THRESHOLD, -1) ?? -1;
        set => UserPrefs.Instance?.SetInt(KEY_EVENT_RELIEF_THRESHOLD, value);
    }

    public int ActiveReliefStage { get; private set; }
    public ReliefGameMode CurrentReliefMode { get; private set; }

    /// <summary>The number of this attempt, from 1.</summary>
    public int CurrentAttemptValue { get; private set; }

    public int CurrentThresholdValue { get; private set; }
    public int CurrentbonusPercentage { get; private set; }
    public LevelDifficultyGroups CurrentLevelDifficulty { get; private set; }

    /// <summary>Without its tables the help is off, whatever the server says.</summary>
    public bool IsActivated => GameManager.Instance is { Road.ReliefMode: not ReliefGameMode.Unknown }
        && GameConfig.RS_IsEnabled && GameConfig.RS_MoveAdditions is { Length: > 0 };

    public void UpdateFromData(PlayerStatusResponse status)
    {
        RS_CurrentSagaLevelReliefThreshold = status.RS_CurrentSagaLevelReliefThreshold;
        RS_CurrentEventLevelReliefThreshold = status.RS_CurrentEventLevelReliefThreshold;
    }

    public int CalculateBonusMoveFromRelief(int moves, LevelDifficultyGroups difficulty)
    {
        // Comes before the check, so that the values of the previous level don't linger when the
        // help is off.
        ResetVariables();
        if (!IsActivated)
            return 0;
        CurrentLevelDifficulty = difficulty;
        LoadVariables();
        // A threshold of -1 means that none is known, so no moves are given although the stage and
        // the percentage have been filled in. Halves go to the even number: 10 percent of 25 moves
        // is 2.5 and gives 2, while 10 percent of 35 is 3.5 and gives 4.
        return CurrentThresholdValue == -1 ? 0 : (int)MathF.Round(moves * CurrentbonusPercentage / 100f, MidpointRounding.ToEven);
    }

    public void ResetVariables()
    {
        ActiveReliefStage = CurrentAttemptValue = CurrentThresholdValue = CurrentbonusPercentage = 0;
        CurrentReliefMode = ReliefGameMode.Unknown;
        CurrentLevelDifficulty = LevelDifficultyGroups.VeryEasy;
    }

    public void LoadVariables()
    {
        var road = LevelRoad.Current;
        CurrentReliefMode = road.ReliefMode;
        int attempts = road.LastAttempts;
        // Any mode but Event falls back on the saga threshold.
        CurrentThresholdValue = CurrentReliefMode == ReliefGameMode.Event ? RS_CurrentEventLevelReliefThreshold : RS_CurrentSagaLevelReliefThreshold;
        CurrentAttemptValue = attempts + 1;
        int[] additions = GameConfig.RS_MoveAdditions ?? [];
        // With a threshold of 4 and three additions, 3 past attempts give stage 0, 4 give stage 1,
        // and 5 or more stay at stage 2. The inner Max keeps the upper bound from falling to -1 on
        // an empty table, for which Clamp would throw.
        ActiveReliefStage = Math.Clamp(attempts - CurrentThresholdValue + 1, 0, Math.Max(0, additions.Length - 1));
        CurrentbonusPercentage = additions.ElementAtOrDefault(ActiveReliefStage);
    }

    /// <summary>After a first attempt, the server hears when the help for this level shall begin.</summary>
    public void SendReliefThresholdToServer()
    {
        // CurrentAttemptValue counts from 1, so a second or later attempt sends nothing and the
        // threshold isn't drawn again.
        if (!IsActivated || CurrentAttemptValue > 1)
            return;
        Inventory.Instance?.ApplyOperation(new Inventory.OperationGenerateReliefThreshold(
            CurrentReliefMode.ToString(), GenerateReliefThresholdFromDifficulty(CurrentLevelDifficulty)));
    }

    public int GenerateReliefThresholdFromDifficulty(LevelDifficultyGroups difficulty)
    {
        const int Difficulties = 7;
        // Both tables are indexed by difficulty below, so a missing or shorter one leads to the
        // fallback for every difficulty.
        if (GameConfig.RS_MinimumAttempts is not { Length: >= Difficulties } least || GameConfig.RS_MaxmimumAttempts is not { Length: >= Difficulties } most)
            return FallbackThreshold;
        int from = least[(int)difficulty];
        // For limits of 3 and 5 the argument is 3. Max keeps it at 1 or more, even where the upper
        // limit lies below the lower one.
        return from + LookRandom.Next(Math.Max(0, most[(int)difficulty] - from) + 1);
    }
}
