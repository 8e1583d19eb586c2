using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class MovementControllerBase : Component
{
    public string[] m_animMove = [];
    public string m_soundOnMove = "";
    public string m_soundOnSwim = "";
    public TileObjectView? m_view;
}
