using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>Levels of its own, played in order.</summary>
public abstract class CompleteLevelsQuest : QuestBase
{
    /// <summary>Under this an attempt notes how far its quest had come.</summary>
    internal const string NotedProgress = "Quest";

    public QuestCompleteLevelsObjective objective = new();

    /// <summary>How often the current level was tried; on a single life, the whole quest.</summary>
    public int LevelAttempts;

    /// <summary>How far the quest had come when the running level began.</summary>
    private protected int m_lastProgress;

    private protected CompleteLevelsQuest(QuestType kind)
        : base(kind)
    {
    }

    public QuestCompleteLevelsObjective Objective
    {
        get => objective;
        set => objective = value;
    }

    /// <summary>The next level to play.</summary>
    public int CurrentLevelIndex => objective.progress;

    /// <summary>None once all levels are won.</summary>
    public string? CurrentLevelName => objective.levelNames.ElementAtOrDefault(objective.progress);

    /// <summary>What players call it.</summary>
    public virtual string NameTextId => "TID_COMPLETE_LEVELS_QUEST_TITLE";

    /// <summary>How it is played, with the goal in it.</summary>
    public virtual string RuleTextId => "TID_COMPLETE_LEVELS_QUEST_EXPLANATION";

    /// <summary>Levels to win, or keys to find.</summary>
    public virtual int Goal => objective.count;

    internal bool IsPlayed => GameManager.Instance is { CurrentGamePlayMode: GamePlayMode.Event } game && game.IsCurrentQuest(this);

    public int GetLastPlayedLevelAttempts() => LevelAttempts;

    public int GetLastPlayedLevelIndex() => m_lastProgress;

    public override bool CalculateIsCompleted() => objective.progress >= objective.count;

    public override float CalculatePercentageCompleted() => objective.count <= 0 ? 1 : Math.Clamp((float)objective.progress / objective.count, 0, 1);

    public override IEnumerable<QuestObjective> GetObjectives() => [objective];

    public override bool UpdateFromData(QuestData data, long lastHeard = long.MaxValue)
    {
        if (data.typeId != (int)questType || data.objectives is not [{ } told, ..] || (objective.count == 0 && told.levelNames.Length == 0))
        {
            Log.Error("Invalid quest data for " + (questType == QuestType.Digger ? "Digger" : GetType().Name));
            return false;
        }

        if (objective.count == 0)
            objective = MakeObjective(told);
        if (lastHeard > objective.ChangedAfter)
        {
            if (objective.progress != told.progress)
                OnMovedByServer();
            objective.progress = Math.Clamp(told.progress, 0, objective.count);
            if (questType != QuestType.Levels)
                objective.progressTime = told.progressTime;
        }

        return true;
    }

    /// <summary>An attempt begins, perhaps one that is won without a move.</summary>
    public void PrepareLevel(LevelNotes notes)
    {
        if (!IsPlayed)
            return;
        m_lastProgress = objective.progress;
        notes[NotedProgress] = m_lastProgress;
    }

    public override bool HandleFirstTurnCompleted()
    {
        if (IsPlayed)
            LevelAttempts++;
        return false;
    }

    /// <summary>The win may belong to an earlier run, which only its notes know of.</summary>
    public override bool HandleLevelCompleted(WonLevel win)
    {
        if (win.questId != uniqueId || win.notes[NotedProgress] is not { } before || before < objective.progress)
            return false;
        m_lastProgress = (int)before;
        CountWin();
        objective.SetProgress(m_lastProgress + 1);
        GameAnalytics.QuestProgress(this, 1, objective.progress, objective.count, isComplete: false);
        return true;
    }

    public override bool HandleLevelFailed(LevelNotes notes)
    {
        if (IsPlayed)
            GameAnalytics.QuestProgress(this, 0, objective.progress, objective.count, isComplete: false);
        return false;
    }

    public override bool ResetLastLevelAttempts(WonLevel win)
    {
        if (win.questId != uniqueId)
            return false;
        LevelAttempts = 0;
        return true;
    }

    private protected virtual QuestCompleteLevelsObjective MakeObjective(QuestObjectiveData told) => new(told.type, told.levelNames);

    private protected virtual void OnMovedByServer() => LevelAttempts = 0;

    private protected virtual void CountWin() => IncrementCompletedLevels();

    private protected static T MakeMock<T>(T quest, QuestCompleteLevelsObjective objective) where T : CompleteLevelsQuest
    {
        var now = Engine.World.Current.Time.UtcNow;
        quest.uniqueId = QuestManager.DummyQuestIdPrefix + Guid.NewGuid();
        quest.objective = objective;
        quest.startTime = now.AddSeconds(-1);
        quest.endTime = now.AddSeconds(QuestManager.Instance?.MockQuestDurationSeconds ?? 0);
        quest.HatchlingId = GameConfig.RoomConfigs?.FirstOrDefault()?.roomHatchlings?.FirstOrDefault()?.hatchling ?? "";
        return quest;
    }

    private protected static string[] MockLevels(int count) => [.. Enumerable.Repeat("c_EvtWater1", count)];
}
