using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class DuckController : Component
{
    public string m_animFlyAway = "";
    public string m_animFlyAwayFromPool = "";
    public string m_animLoopJumpToPool = "";
    public string m_animHappyInCage = "";
    public string m_animIdleActivityInWater = "";
    public float m_flyAwayDuration = 1;
    public float m_jumpToPondDuration = 0.5f;
    public Template? m_waterSplashEffect;
    public SceneObject? m_waterSplashEffectPosition;
    public SceneObject? m_chains;
}
