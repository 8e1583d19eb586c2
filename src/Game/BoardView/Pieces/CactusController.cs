using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class CactusController : Component
{
    public float m_feedbackTime = 0.25f;
    public float m_feedbackAmpl = 0.5f;
}
