using System.Numerics;
using GameBT;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Crouches and jumps to a point, which may move meanwhile.</summary>
/// <param name="targetName">Key of the point.</param>
/// <param name="duration">Seconds in the air.</param>
/// <param name="moveDelay">Seconds from the start of the animation until it leaves the ground.</param>
public sealed class JumpToAction(string name, string targetName, string animJump, float duration, float moveDelay, string audioEvent)
    : BTAction(name)
{
    /// <summary>Between points of one height it still is a jump.</summary>
    private const float LowestArc = 0.5f;

    private HatchlingBT m_hatchling = null!;
    private Walker m_navAgent = null!;
    private Curve m_jumpCurve = null!;
    private Vector3 m_startPos;
    private float m_time;
    private float m_delayTime;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_time = m_delayTime = 0;
        m_startPos = Tree.m_agent.Transform.Position;
        m_jumpCurve = Tree.Blackboard.Get<Curve>("JumpCurve");
        m_hatchling = Tree.m_agent.Get<HatchlingBT>()!;
        m_hatchling.TakeOver(this);
        m_navAgent = Tree.m_agent.Get<Walker>()!;
        m_navAgent.MovesObject = false;
        m_navAgent.Landing = Tree.Blackboard.Get<Vector3>(targetName);
        m_hatchling.IsAnimated = true;
        var figure = Tree.Blackboard.Get<Figure>("SkelAnim");
        figure.SetAnimation(0, animJump, loop: false);
        figure.IsFlipped = Tree.Blackboard.Get<Vector3>(targetName).X < m_startPos.X;
        AudioWrapper.Instance.PostEvent(audioEvent);
    }

    protected override Status Update()
    {
        float delta = World.Current.Time.Delta;
        m_delayTime += delta;
        if (moveDelay > m_delayTime)
            return Status.Running;
        m_time += delta;
        var landing = Tree.Blackboard.Get<Vector3>(targetName);
        float t = Math.Clamp(m_time / duration, 0, 1);
        float arc = Math.Max(MathF.Abs(landing.Y - m_startPos.Y) * 0.5f, LowestArc);
        Tree.m_agent.Transform.Position = Vector3.Lerp(m_startPos, landing, t) + new Vector3(0, m_jumpCurve.Evaluate(t) * arc, 0);
        return t >= 1 ? Status.Success : Status.Running;
    }

    protected internal override void OnTerminate(Status status)
    {
        if (m_hatchling.LetGo(this))
        {
            // Still crouching on the floor, it may as well stay there.
            if (status == Status.Aborted && (m_time > 0 || m_hatchling.IsOnDecoration))
                Tree.m_agent.Transform.Position = Tree.Blackboard.Get<Vector3>(targetName);
            m_hatchling.IsAnimated = false;
            m_navAgent.Landing = null;
        }

        base.OnTerminate(status);
    }
}
