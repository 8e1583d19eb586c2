using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class BombNestController : Component
{
    public List<Figure> m_eggsSkeletonAnimations = [];
    public string m_animLoopBirdIdle = "";
    public List<string> m_animBirdIdleActivity = [];
    public Template? m_particles;
    public Template? m_flyingLevelGoal;
}
