using Plumora.Engine;

namespace Plumora.Game.Quests;

/// <summary>A dig is seen in its sand, not on a track.</summary>
public sealed class DigQuestTrack : Component, IQuestTrack
{
    public static Template Template { get; } = new("No track", static made => made.Add<DigQuestTrack>(), isRect: true);

    public void SetData(CompleteLevelsQuest? quest, QuestTrackEvent eventToPlay)
    {
    }

    public void Play()
    {
    }

    public void Cleanup()
    {
    }
}
