using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public class CollectTokenController : Component
{
    public Template? m_collectedTokenTemplate;
    public Template? m_disappearingTokenTemplate;
    public SceneObject? m_token;

    public virtual void ShowTokenCollectedAnim() => throw new NotImplementedException();
    public void ShowTokenDisappearAnim() => throw new NotImplementedException();
}
