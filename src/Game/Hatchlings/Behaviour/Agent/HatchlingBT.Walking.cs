using System.Numerics;
using GameBT;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Who moves it, and how one walk leads over into the next.</summary>
public sealed partial class HatchlingBT
{
    private const float BesideFloor = 0.3f;

    /// <summary>Seconds in which the next walk may follow before the last one is seen to end.</summary>
    private const float BetweenWalks = 0.06f;

    private object? m_mover;
    private bool m_isCoasting;
    private float m_coasted;

    /// <summary>
    /// For whoever moves the hatchling. Who did so before has no say any more, even if it hears of its end only later.
    /// </summary>
    internal void TakeOver(object mover)
    {
        m_mover = mover;
        m_isCoasting = false;
        IsAnimated = false;
        m_navAgent.Landing = null;
    }

    /// <summary>False when somebody else moves it by now.</summary>
    internal bool LetGo(object mover)
    {
        if (m_mover != mover)
            return false;
        m_mover = null;
        return true;
    }

    /// <summary>A walk has ended. Another one may follow at once, and then nobody sees the end.</summary>
    internal void Coast()
    {
        m_navAgent.Acceleration = Acceleration;
        m_navAgent.ArrivalDistance = ArrivalDistance;
        m_isCoasting = true;
        m_coasted = 0;
    }

    /// <summary>When it was last seen to turn from the left to the right on a walk, or back.</summary>
    internal float WalkFlipped { get; set; }

    internal bool IsWalkShown => Array.IndexOf(m_animWalk, m_skelAnim.CurrentName) >= 0;

    /// <summary>Somebody jumped or was put where it stands: it makes room.</summary>
    private void StepAsideSubTree(BTBuilder builder) => builder
        .Sequence("StepAside")
            .Condition(StandsInSomebody)
            .ActionSuccess("SelectWalkToTarget", () => SelectWalkToTarget(null, 0, 0))
            .Action(Walk("StepAside"));

    /// <summary>
    /// It was put where nobody can walk, to be dressed perhaps: before anything else it hops back to the floor, where it is seen and heard.
    /// </summary>
    private void BackToFloorSubTree(BTBuilder builder) => builder
        .Sequence("BackToFloor")
            .Condition(SelectFloor)
            .Jump("JumpToFloor", "JumpTarget", m_animJump);

    private bool SelectFloor()
    {
        if (m_isOutfitPopupOpen || IsOnDecoration || IsAnimated || m_mover != null || WalkMap.Current.Nearest(Transform.Position, 5) is not { } floor
            || Vector3.DistanceSquared(floor, Transform.Position) < BesideFloor * BesideFloor)
        {
            return false;
        }

        // Those who were lined up all come back at once.
        m_tree!.Blackboard.Set("JumpTarget", FindRoom(floor) < 2 * m_navAgent.Radius ? FindStroll(floor) : floor);
        return true;
    }

    /// <summary>Once the tree has had its say, nothing may go on walking by itself.</summary>
    private void EndWalk(bool wasCoasting)
    {
        if (!m_isCoasting || m_mover != null)
            return;
        if (wasCoasting)
            m_coasted += World.Time.Delta;
        if (IsWalkShown && m_coasted < BetweenWalks)
            return;
        m_isCoasting = false;
        m_navAgent.Stop();
        if (IsWalkShown)
            m_skelAnim.SetAnimation(0, m_animIdle, loop: true);
    }

    private bool StandsInSomebody()
    {
        if (IsOnDecoration || IsAnimated || m_mover != null)
            return false;
        foreach (var other in SimManager.Instance?.Agents ?? [])
        {
            if (other != this && other is { IsAlive: true, IsAnimated: false } && other.m_mover == null
                && Vector3.Distance(other.Transform.Position, Transform.Position) < m_navAgent.Radius * 1.3f)
            {
                return true;
            }
        }

        return false;
    }
}
