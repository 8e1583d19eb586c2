namespace Plumora.Game.Quests;

public sealed class QuestClearObjective : QuestObjective
{
    public QuestClearObjective() => type = QuestObjectiveType.ClearLevels;

    public QuestClearObjective(int count)
        : base(QuestObjectiveType.ClearLevels, count)
    {
    }

    public override string ToRemainingString() => $"Clear {Left} more levels";
}
