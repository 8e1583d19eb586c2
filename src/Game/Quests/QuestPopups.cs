using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>What quests keep with the popup manager for other screens.</summary>
public static class QuestPopups
{
    extension(PopupManager manager)
    {
        public List<QuestTrackInfo> m_questTracks => manager.World.Slot<Kept>().Tracks;

        public Template? GetQuestTrackTemplate(QuestType questType) =>
            manager.m_questTracks.Find(track => track.questType == questType)?.template;
    }

    private sealed class Kept
    {
        public readonly List<QuestTrackInfo> Tracks =
        [
            new(QuestType.Levels, TimeRaceTrack.Template),
            new(QuestType.SingleLifeLevels, QuestTrack.Template),
            new(QuestType.Digger, DigQuestTrack.Template),
        ];
    }
}
