using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Decides what stands in the room and who is at home. It sits on the island menus' object.</summary>
public sealed partial class DragLogic : Component
{
    /// <summary>Another room stands around it.</summary>
    public void OnLevelChanged()
    {
    }
}
