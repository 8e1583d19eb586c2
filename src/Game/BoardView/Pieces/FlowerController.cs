using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class FlowerController : Component
{
    public string m_soundOnDamage = "";
    public string m_soundOnDestroy = "";
    public Template? m_particlesOnTakeDamage;
    public Template? m_particlesOnDestroy;
    public Animator? m_animator;
    public float m_flyAwayDuration = 1.5f;
}
