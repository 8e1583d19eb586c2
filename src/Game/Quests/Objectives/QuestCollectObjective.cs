using Plumora.Board;

namespace Plumora.Game.Quests;

public sealed class QuestCollectObjective : QuestObjective
{
    public TileObject.Type[] itemsToCollect = [];

    public QuestCollectObjective() => type = QuestObjectiveType.CollectItems;

    public QuestCollectObjective(TileObject.Type[] tileTypes, int count)
        : base(QuestObjectiveType.CollectItems, count) => itemsToCollect = tileTypes;

    public QuestCollectObjective(TileObject.Type tileType, int count)
        : this([tileType], count)
    {
    }

    public override string ToString() => $"{base.ToString()} items {itemsToCollect.FirstOrDefault()}";

    public override string ToRemainingString() => $"Collect {Left} more {itemsToCollect.FirstOrDefault()}";
}
