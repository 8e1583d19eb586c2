using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed class HammerPowerUpButton : Component
{
    public bool m_isPlacing;
}
