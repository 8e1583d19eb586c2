using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class VacuumPigController : BossController
{
    public List<Picture> m_listSpriteFlyingGoos = [];
    public string m_launchAudioEvent = "";
    public string m_hitAudioEvent = "";
    public string m_animSkill2 = "";
    public Template? m_particlesOnProjectileLanded;
    public float m_duration;
    public float m_minScale;
    public float m_maxScale;
    public float m_scaleCoeff;
    public float m_projectileTargetAngle = 180;
}
