using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class StunControllerBase : Component
{
    public string m_animStunned = "";
    public string m_animHit = "";
    public string m_soundStunned = "";
    public Template? m_stars;
    public SceneObject? m_starsPivot;
}
