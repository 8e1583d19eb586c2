namespace Plumora.Game.Quests;

/// <summary>What the server has to know of a finished part of a quest.</summary>
public abstract class QuestPartCompleteData(string kind)
{
    /// <summary>By which the server tells the kinds apart.</summary>
    public readonly string clazz = kind;
}

public sealed class DiggerQuestPartCompleteData() : QuestPartCompleteData(".DiggerQuestPartCompleteData")
{
    public int cellIndexToDig;
}
