using Plumora.Engine;

namespace Plumora.Game.Quests;

/// <summary>One entry of the campaign's screen.</summary>
public interface ISeasonItem
{
    SceneObject Object { get; }

    /// <summary>None for an entry that isn't a quest.</summary>
    SeasonQuestItem? GetSeasonQuestItem();
}
