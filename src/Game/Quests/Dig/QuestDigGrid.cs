using Plumora.Engine;

namespace Plumora.Game.Quests;

/// <summary>The cells that a dig uncovers one by one.</summary>
public sealed partial class QuestDigGrid : Component
{
    /// <summary>Where a dug cell's rewards come out.</summary>
    public Transform GetHole(int index) => Transform;
}
