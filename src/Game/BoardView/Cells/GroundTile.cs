using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class GroundTile : Component
{
    public Picture? m_spriteRenderer;
    public SceneObject? m_topLeftCornerDownwardCurveRenderer;
    public SceneObject? m_topLeftCornerUpwardCurveRenderer;
    public SceneObject? m_topRightCornerDownwardRenderer;
    public SceneObject? m_topRightCornerUpwardRenderer;
}
