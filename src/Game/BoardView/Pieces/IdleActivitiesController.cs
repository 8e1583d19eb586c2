using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public class IdleActivitiesController : Component
{
    public string m_animLoopIdle = "";
    public string m_animLoopScared = "";
    public string m_animLoopScaredWater = "";
    public string m_audioEventOnInteraction = "";
    public string m_audioEventOnScared = "";
    public string[] m_animIdleActivity = [];
    public string[] m_idleActivityAudioEvents = [];
    public string[] m_animInteractions = [];
    public float m_minActivityDelay = 2;
    public float m_maxActivityDelay = 5;
    public bool m_isCanStartInteraction;
}
