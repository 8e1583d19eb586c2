using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public class AttackControllerBase : Component
{
    public string m_animAttack = "";
    public TileObjectView? m_view;

    public virtual void Execute(TileObjectView? attackedView, Action onComplete) => throw new NotImplementedException();
}
