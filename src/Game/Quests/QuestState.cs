namespace Plumora.Game.Quests;

public enum QuestState
{
    Active = 0,
    Expired = 1,
    Rewarded = 2,
    NotStarted = 3,
}

/// <summary>Also sent for each quest that is new.</summary>
public sealed class QuestStateChangedEvent
{
    public QuestState prevState;
    public required QuestBase quest;
}
