using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class LuggageController : Component
{
    public float m_scaleCoeff = 0.85f;
}
