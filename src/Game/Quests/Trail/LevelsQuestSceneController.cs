using Plumora.Engine;

namespace Plumora.Game.Quests;

/// <summary>The path of a quest's levels, with a chest at its end.</summary>
public sealed partial class LevelsQuestSceneController : Component
{
    /// <summary>The hatchling has reached the chest.</summary>
    public bool IsVictory => false;
}
