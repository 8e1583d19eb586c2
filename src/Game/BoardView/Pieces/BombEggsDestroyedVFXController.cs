using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Keeps a part of the nest's blast with the level while the effect itself moves.</summary>
public sealed class BombEggsDestroyedVFXController : Component
{
    public SceneObject? maskPC;

    private Transform? m_level;
    private System.Numerics.Vector3 m_offset;

    protected override void OnCreate()
    {
        m_level = LevelManager.Instance?.Transform;
        if (m_level != null && maskPC != null)
            m_offset = maskPC.Transform.Position - m_level.Position;
    }

    protected override void LateTick()
    {
        if (m_level != null && maskPC != null)
            maskPC.Transform.Position = m_level.Position + m_offset;
    }
}
