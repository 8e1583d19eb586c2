using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class FloatingController : Component
{
    public float m_floatingAmpl = 0.1f;
    public float m_scaleCoeff = 0.85f;
    public Component? m_animationToDisable;
}
