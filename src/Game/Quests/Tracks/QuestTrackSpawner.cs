using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>Puts the track of a quest's kind beside itself.</summary>
public sealed class QuestTrackSpawner : Component
{
    private SceneObject? m_spawnedTrack;

    /// <param name="siblingIndex">-1 puts it first or last.</param>
    /// <returns>None for a kind of quest that has no track.</returns>
    public IQuestTrack? Setup(CompleteLevelsQuest quest, QuestTrackEvent eventToPlay, bool isFirstSibling, int siblingIndex)
    {
        Cleanup();
        if (PopupManager.Instance?.GetQuestTrackTemplate(quest.questType) is not { } template)
        {
            Log.Warning("QuestTrackSpawner :: no track for " + quest.questType);
            return null;
        }

        m_spawnedTrack = template.Copy(Object.Parent);
        m_spawnedTrack.Transform.LocalPosition = Vector3.Zero;
        m_spawnedTrack.SiblingIndex = siblingIndex >= 0 ? siblingIndex : isFirstSibling ? 0 : int.MaxValue;
        var track = m_spawnedTrack.GetBelow<IQuestTrack>(includeHidden: true);
        track?.SetData(quest, eventToPlay);
        return track;
    }

    public void Cleanup()
    {
        m_spawnedTrack?.Remove();
        m_spawnedTrack = null;
    }
}
