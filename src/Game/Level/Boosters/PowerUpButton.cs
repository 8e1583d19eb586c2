using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>The big bird, dragged onto the board.</summary>
public sealed class PowerUpButton : Component
{
    public bool m_isPlacing;
    public Vector3 m_lastCursorPosition;

    /// <summary>The squares that mark a cell where it may land, and one where it may not.</summary>
    public void Init(SceneObject rectangle, SceneObject rectangleNoDrop)
    {
    }
}
