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

    /// <summary>Seconds for which it shows a side of itself at least.</summary>
    private const float ShortestView = 0.25f;

    /// <summary>World units a second at which the steps of the animation are as long as they look.</summary>
    private const float NormalPace = 1;

    private const float NearEnough = 0.1f;

    /// <summary>On a slant it would show its front and its back in turns.</summary>
    private const float SecondsToTurn = 0.15f;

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
    private Vector3 m_lastPos;
    private float m_pace;
    private float m_otherWay;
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
        m_navAgent.Acceleration = m_acceleration > 0 ? m_acceleration : m_hatchling.Acceleration;
        m_navAgent.ArrivalDistance = m_stoppingDist >= 0 ? m_stoppingDist : m_hatchling.ArrivalDistance;
        // Right after another walk it doesn't stop in between.
        m_velocity = m_navAgent.Velocity;
        m_playingWalkAnim = m_hatchling.IsWalkShown ? Array.IndexOf(m_animWalk, m_skelAnim.CurrentName) : None;
        m_walkEntry = m_playingWalkAnim == None ? null : m_skelAnim.GetCurrent(0);
        m_walkEntry?.EventRaised += m_onEvent;
        m_lastPos = Tree.m_agent.Transform.Position;
        m_pace = NormalPace;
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
                ShowWalk(delta);
            if (IsWithin(m_navAgent.ArrivalDistance))
                return Status.Success;
        }

        if (m_timeAccum <= LongestWalk && !m_stuckHandler.IsStuck())
            return Status.Running;
        // Somebody stands so near to the place that it can't be reached to the inch, as few walks ask for.
        return m_navAgent.ArrivalDistance < NearEnough && IsWithin(m_navAgent.ArrivalDistance + NearEnough) ? Status.Success : Status.Failure;
    }

    protected internal override void OnTerminate(Status status)
    {
        m_walkEntry?.EventRaised -= m_onEvent;
        // Whoever has taken over the hatchling by now has it walk, jump or stand in their own way.
        if (m_hatchling.LetGo(this))
            m_hatchling.Coast();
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

    private bool IsWithin(float distance) =>
        m_navAgent.RemainingDistance <= distance && m_hatchling.IsPointInRangeOnFloor(m_targetPos, distance);

    private void ShowWalk(float delta)
    {
        // Feet go as fast as the hatchling gets on, so that it neither slides nor treads on the spot.
        var place = Tree.m_agent.Transform.Position;
        if (delta > 0)
            m_pace += (Vector3.Distance(place, m_lastPos) / delta - m_pace) * Math.Min(delta * 8, 1);
        m_lastPos = place;
        float steps = Math.Clamp(m_pace / NormalPace, 0.1f, 1.7f);
        m_walkEntry?.TimeScale = steps;
        FaceTheWay();
        int wanted = GetDesiredWalkAnimation(m_velocity);
        m_otherWay = wanted == m_playingWalkAnim ? 0 : m_otherWay + delta;
        if (m_playingWalkAnim != None && m_otherWay < SecondsToTurn)
            return;
        m_playingWalkAnim = wanted;
        m_otherWay = 0;
        // A turn doesn't break the step.
        float time = 0;
        if (m_walkEntry != null)
        {
            time = m_walkEntry.Time;
            m_walkEntry.EventRaised -= m_onEvent;
        }

        m_walkEntry = m_skelAnim.SetAnimation(0, m_animWalk[wanted], loop: true);
        m_walkEntry.Time = time;
        m_walkEntry.TimeScale = steps;
        m_walkEntry.EventRaised += m_onEvent;
    }

    private void FaceTheWay()
    {
        float now = World.Current.Time.Time;
        bool isLeftward = m_velocity.X < 0;
        if (MathF.Abs(m_velocity.X) <= TurnSpeed || m_skelAnim.IsFlipped == isLeftward || now - m_hatchling.WalkFlipped < ShortestView)
            return;
        m_skelAnim.IsFlipped = isLeftward;
        m_hatchling.WalkFlipped = now;
    }

    /// <summary>With each foot that comes down it nearly stops, which makes a step of it.</summary>
    private void OnFigureEvent(TrackEntry entry, FigureEvent raised)
    {
        if (raised.Name == "Ground")
            m_navAgent.Velocity *= 0.01f;
    }
}
