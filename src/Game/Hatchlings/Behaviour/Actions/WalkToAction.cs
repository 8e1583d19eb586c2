using System.Numerics;
using GameBT;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Walks to a point, which may move meanwhile.</summary>
/// <param name="targetName">Key of the point.</param>
/// <param name="acceleration">Above 0, how brisk it walks; else as always.</param>
/// <param name="stoppingDist">From 0 on, how near it has to come; else as always.</param>
public sealed class WalkToAction : BTAction
{
    private const float LongestWalk = 10;

    /// <summary>Less than this to the side is no reason to turn round.</summary>
    private const float TurnSpeed = 0.1f;

    private const int None = -1;

    private readonly string m_targetName;
    private readonly string[] m_animWalk;
    private readonly float m_acceleration;
    private readonly float m_stoppingDist;
    private readonly Action<TrackEntry, FigureEvent> m_onEvent;
    private HatchlingBT m_hatchling = null!;
    private Walker m_navAgent = null!;
    private SimStuckHandler m_stuckHandler = null!;
    private Figure m_skelAnim = null!;
    private TrackEntry? m_walkEntry;
    private Vector3 m_wantedPos;
    private Vector3 m_targetPos;
    private Vector3 m_velocity;
    private float m_timeAccum;
    private int m_playingWalkAnim;

    public WalkToAction(string name, string targetName, string[] animWalk, float acceleration = -1, float stoppingDist = -1) : base(name)
    {
        m_targetName = targetName;
        m_animWalk = animWalk;
        m_acceleration = acceleration;
        m_stoppingDist = stoppingDist;
        m_onEvent = OnFigureEvent;
    }

    /// <summary>1 away from the viewer, 0 to the side and towards them.</summary>
    public static int GetDesiredWalkAnimation(Vector3 velocity) =>
        MathF.Abs(velocity.X) <= MathF.Abs(velocity.Z) && velocity.Z > 0.05f ? 1 : 0;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_hatchling = Tree.m_agent.Get<HatchlingBT>()!;
        m_navAgent = Tree.m_agent.Get<Walker>()!;
        m_stuckHandler = Tree.m_agent.Get<SimStuckHandler>()!;
        m_skelAnim = Tree.Blackboard.Get<Figure>("SkelAnim");
        m_hatchling.TakeOver(this);
        m_timeAccum = 0;
        m_stuckHandler.Reset();
        m_navAgent.MovesObject = true;
        m_navAgent.Warp(Tree.m_agent.Transform.Position);
        m_navAgent.Acceleration = m_acceleration > 0 ? m_acceleration : m_hatchling.Acceleration;
        m_navAgent.ArrivalDistance = m_stoppingDist >= 0 ? m_stoppingDist : m_hatchling.ArrivalDistance;
        m_velocity = Vector3.Zero;
        m_playingWalkAnim = None;
        m_walkEntry = null;
        TakeTarget(Tree.Blackboard.Get<Vector3>(m_targetName));
        m_navAgent.SetDestination(m_targetPos);
    }

    protected override Status Update()
    {
        float delta = World.Current.Time.Delta;
        m_timeAccum += delta;
        m_velocity = Vector3.Lerp(m_velocity, m_navAgent.DesiredVelocity, Math.Clamp(delta * 5, 0, 1));
        var wanted = Tree.Blackboard.Get<Vector3>(m_targetName);
        if (wanted != m_wantedPos)
            TakeTarget(wanted);
        if (m_navAgent.SetDestination(m_targetPos))
        {
            m_navAgent.MovesObject = true;
            if (m_velocity.LengthSquared() > 0.001f)
                ShowWalk();
            if (HasArrived())
                return Status.Success;
        }

        return m_timeAccum > LongestWalk || m_stuckHandler.IsStuck() ? Status.Failure : Status.Running;
    }

    protected internal override void OnTerminate(Status status)
    {
        if (m_walkEntry != null)
            m_walkEntry.EventRaised -= m_onEvent;
        // Whoever has taken over the hatchling by now has it walk, jump or stand in their own way.
        if (m_hatchling.LetGo(this))
        {
            m_navAgent.Acceleration = m_hatchling.Acceleration;
            m_navAgent.ArrivalDistance = m_hatchling.ArrivalDistance;
            m_navAgent.Stop();
            if (m_walkEntry != null && m_skelAnim.GetCurrent(0) == m_walkEntry)
                m_skelAnim.SetAnimation(0, m_hatchling.AnimIdle, loop: true);
        }

        m_walkEntry = null;
        m_hatchling.AddWalkingTime(m_timeAccum);
        m_timeAccum = 0;
        base.OnTerminate(status);
    }

    private void TakeTarget(Vector3 wanted)
    {
        m_wantedPos = wanted;
        m_targetPos = m_hatchling.FindStandingPlace(wanted);
    }

    private bool HasArrived()
    {
        var way = m_targetPos - Tree.m_agent.Transform.Position;
        float near = m_navAgent.ArrivalDistance;
        return m_navAgent.RemainingDistance <= near && new Vector2(way.X, way.Z).LengthSquared() < near * near;
    }

    private void ShowWalk()
    {
        int wanted = GetDesiredWalkAnimation(m_velocity);
        if (MathF.Abs(m_velocity.X) > TurnSpeed)
            m_skelAnim.IsFlipped = m_velocity.X < 0;
        if (wanted == m_playingWalkAnim)
            return;
        m_playingWalkAnim = wanted;
        // A turn doesn't break the step.
        float time = 0;
        if (m_walkEntry != null)
        {
            time = m_walkEntry.Time;
            m_walkEntry.EventRaised -= m_onEvent;
        }

        m_walkEntry = m_skelAnim.SetAnimation(0, m_animWalk[wanted], loop: true);
        m_walkEntry.Time = time;
        m_walkEntry.EventRaised += m_onEvent;
    }

    /// <summary>With each foot that comes down it nearly stops, which makes a step of it.</summary>
    private void OnFigureEvent(TrackEntry entry, FigureEvent raised)
    {
        if (raised.Name == "Ground")
            m_navAgent.Velocity *= 0.01f;
    }
}
