using System.Globalization;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

public enum QuestObjectiveType
{
    ClearLevels = 0,
    CollectItems = 1,
    ExternalLevels = 2,
}

/// <summary>What a quest asks for, and how much of it is done.</summary>
public class QuestObjective
{
    public QuestObjectiveType type;
    public int count;
    public int progress;

    /// <summary>Of the last change, in seconds.</summary>
    public long progressTime;

    public QuestObjective()
    {
    }

    public QuestObjective(QuestObjectiveType type, int count) => (this.type, this.count) = (type, count);

    /// <summary>The payload before the last change made here; the server hears of that change with a later one.</summary>
    internal long ChangedAfter { get; private protected set; } = -1;

    public override string ToString() => $"{type}: {progress}/{Goal}";

    public virtual string ToRemainingString() => $"{Goal - progress} remaining";

    private protected virtual int Goal => count;

    internal bool Gain()
    {
        if (progress >= count)
            return false;
        Set(progress + 1);
        return true;
    }

    private protected void Set(int value)
    {
        progress = value;
        progressTime = TimeUtils.UtcNowSecondsSinceEpoch;
        ChangedAfter = GameProgress.Instance?.GetPayloadNumber() ?? -1;
    }

    private protected string Left => (count - progress).ToString(CultureInfo.InvariantCulture);
}
