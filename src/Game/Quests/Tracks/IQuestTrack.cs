namespace Plumora.Game.Quests;

/// <summary>What a quest's track has to show.</summary>
public enum QuestTrackEvent
{
    None = 0,

    /// <summary>A level was just won.</summary>
    Completed = 1,

    /// <summary>A level was just lost.</summary>
    Failed = 2,

    /// <summary>Only how it works.</summary>
    Demo = 3,
}

/// <summary>The small picture of how far a quest has come.</summary>
public interface IQuestTrack
{
    void SetData(CompleteLevelsQuest? quest, QuestTrackEvent eventToPlay);

    void Play();

    void Cleanup();
}
