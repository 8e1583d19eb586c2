using System.Numerics;
using GameBT;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>Seats: it reserves one, jumps onto it and down again.</summary>
public sealed partial class HatchlingBT
{
    private SceneObject? m_jumpOnDeco;
    private SceneObject? m_jumpOnTarget;
    private bool m_jumpOnTargetInProgress;

    /// <summary>Takes a free seat of a box; false when there is none.</summary>
    public bool SetJumpOnTarget(SimBox? box)
    {
        if (box is not { IsAlive: true } || box.Get<Decoration>() is { IsMoving: true })
            return false;
        if (SimManager.Instance?.TakeSeat(box, Object) is not { } slot)
            return false;
        ReleaseJumpOnTarget();
        m_jumpOnDeco = box.Object;
        m_jumpOnTarget = slot;
        m_tree!.Blackboard.Set("JumpTarget", slot.Transform.Position);
        return true;
    }

    /// <summary>Any box will do, unless it has a seat already.</summary>
    public void SelectJumpOnTarget()
    {
        if (!HasJumpTarget() && SimManager.Instance is { } room)
        {
            foreach (var box in room.DrawBoxes())
            {
                if (SetJumpOnTarget(box))
                    break;
            }
        }

        if (m_jumpOnTarget is { IsAlive: true } slot)
            m_tree!.Blackboard.Set("JumpTarget", slot.Transform.Position);
    }

    public bool HasJumpTarget() => m_jumpOnDeco is { IsAlive: true, IsActive: true } && m_jumpOnTarget is { IsAlive: true };

    public void ReleaseJumpOnTarget()
    {
        if (m_jumpOnTarget == null)
            return;
        SimManager.Instance?.UnlockResource(Object, m_jumpOnTarget);
        m_jumpOnDeco = m_jumpOnTarget = null;
    }

    /// <summary>Chooses where to land beside the box.</summary>
    public void SelectJumpOffTarget()
    {
        var angles = m_jumpOnDeco?.Get<Decoration>()?.m_interactionAngleRange;
        float distance = 1.5f * GetRadius(m_jumpOnDeco);
        var landing = Transform.Position;
        float most = -1;
        for (int i = Tries; i > 0 && most < Elbowroom; i--)
        {
            var place = Transform.Position with { Y = 0 } + DrawDirection(angles) * distance;
            place = WalkMap.Current.Nearest(place, 5) ?? place;
            if (FindRoom(place) is var room && room > most)
                (most, landing) = (room, place);
        }

        m_tree!.Blackboard.Set("JumpTarget", landing);
    }

    /// <summary>A swing takes whoever sits on it along.</summary>
    public void AttachToTarget(Decoration? decoration, SceneObject target)
    {
        if (decoration is { IsRequiresAttach: true })
            Object.SetParent(target);
    }

    public void DetachFromParent()
    {
        Object.SetParent(null);
        Transform.LocalScale = Vector3.One;
    }

    /// <summary>What one does on the seat below it; empty on the floor.</summary>
    private string SeatAnimation =>
        IsOnDecoration && m_jumpOnTarget?.Get<DecoJumpHatchlingAnimation>() is { m_loopCount: > 0 } seat ? seat.m_animation : "";

    private bool IsSeated => SeatAnimation.Length > 0;

    /// <summary>On a seat it goes on with what one does there, once more.</summary>
    private void SitSubTree(BTBuilder builder) => builder
        .Sequence("Sit")
            .Condition(() => IsSeated)
            .ActionSuccess("TakeSeat", TakeSeat)
            .Action(new CompleteAnimationAction());

    /// <summary>Nobody gets up for a few words.</summary>
    private void TalkSubTree(BTBuilder builder) => builder.Selector().SubTree(SitSubTree).Play("Say", m_animSay);

    private void TakeSeat()
    {
        if (m_skelAnim.CurrentName != SeatAnimation || m_skelAnim.GetCurrent(0)!.IsEnded)
            m_skelAnim.SetAnimation(0, SeatAnimation, loop: true);
    }

    /// <summary>It left the seat that it still holds, and isn't on the way there either.</summary>
    private bool HasForgottenSeat() =>
        m_jumpOnTarget != null && !m_jumpOnTargetInProgress
        && (!m_jumpOnTarget.IsAlive || !IsPointInRangeOnFloor(m_jumpOnTarget.Transform.Position, 1.5f * m_navAgent.Radius));
}
