using Plumora.Engine;

namespace Plumora.Game.Quests;

public enum QuestType
{
    Daily = 0,
    SingleLifeLevels = 1,
    Levels = 2,
    Digger = 3,
}

/// <summary>How the track of a kind of quest looks.</summary>
public sealed record QuestTrackInfo(QuestType questType, Template template);
