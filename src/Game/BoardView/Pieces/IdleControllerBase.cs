using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Starts the piece's appearance and keeps it breathing. Add it last: it needs all slots filled.</summary>
public sealed class IdleControllerBase : Component
{
    public string m_animLoopIdle = "";
    public string m_animIdleFloating = "";
    public string m_animDrowning = "";
    public string m_animStunned = "";
}
