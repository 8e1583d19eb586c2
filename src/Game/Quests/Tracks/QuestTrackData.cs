namespace Plumora.Game.Quests;

public enum QuestItemState
{
    Inactive = 0,
    Active = 1,
    Completed = 2,
    Failed = 3,
    Idle = 4,
}

public sealed class QuestTrackItemData
{
    public int index;
    public QuestItemState state;
    public bool isLast;
}

/// <summary>The levels of a row, as they stand before what has happened is shown.</summary>
public sealed class QuestTrackData
{
    public QuestTrackItemData[] items = [];

    public static QuestTrackData Of(CompleteLevelsQuest quest, QuestTrackEvent shown)
    {
        int count = quest.Objective.count, progress = quest.Objective.progress;
        if (shown == QuestTrackEvent.Failed && quest is SingleLifeLevelsQuest row)
            progress = row.ProgressBeforeFailure;
        var data = new QuestTrackData { items = new QuestTrackItemData[count] };
        for (int i = 0; i < count; i++)
            data.items[i] = new QuestTrackItemData { index = i, isLast = i == count - 1, state = StateOf(i, progress, shown) };
        return data;
    }

    /// <summary>What was just won is still the current one, so that it can be ticked.</summary>
    private static QuestItemState StateOf(int index, int progress, QuestTrackEvent shown)
    {
        if (shown == QuestTrackEvent.Demo)
            return QuestItemState.Idle;
        int current = shown == QuestTrackEvent.Completed && progress > 0 ? progress - 1 : progress;
        return index < current ? QuestItemState.Completed
            : index > current || shown == QuestTrackEvent.Completed && progress == 0 ? QuestItemState.Inactive
            : QuestItemState.Active;
    }
}
