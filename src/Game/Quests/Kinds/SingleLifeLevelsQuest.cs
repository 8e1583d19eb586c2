using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.Quests;

/// <summary>A row of levels that begins anew whenever one is lost. Already the first move of a level takes all progress away; only its win brings it back.</summary>
public sealed class SingleLifeLevelsQuest() : CompleteLevelsQuest(QuestType.SingleLifeLevels)
{
    private int m_progressBeforeFailure;

    /// <summary>How far the player had come when a level was lost last.</summary>
    public int ProgressBeforeFailure => m_progressBeforeFailure;

    public override string NameTextId => "TID_SINGLE_LIFE_QUEST_TITLE";

    public override string RuleTextId => "TID_SINGLE_LIFE_QUEST_EXPLANATION";

    public static SingleLifeLevelsQuest BuildMockQuest() =>
        MakeMock(new SingleLifeLevelsQuest(), new QuestCompleteLevelsObjective(QuestObjectiveType.ExternalLevels, MockLevels(5)));

    public override bool HandleFirstTurnCompleted()
    {
        if (!IsPlayed)
            return false;
        if (objective.progress == 0)
            LevelAttempts++;
        objective.SetProgress(0);
        return true;
    }

    public override bool HandleLevelFailed(LevelNotes notes)
    {
        if (!IsPlayed)
            return false;
        m_progressBeforeFailure = (int)(notes[NotedProgress] ?? m_lastProgress);
        objective.SetProgress(0);
        GameAnalytics.QuestProgress(this, -m_progressBeforeFailure, 0, objective.count, isComplete: false);
        return true;
    }

    public override bool ResetLastLevelAttempts(WonLevel win) => false;

    private protected override void OnMovedByServer()
    {
    }

    private protected override void CountWin()
    {
    }
}
