using GameBT;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>Comes to where the player's finger rests on the floor.</summary>
public sealed class UserPointsToGoSubTree : BTSubTreeBase
{
    /// <summary>Nearer than this it has arrived.</summary>
    public float m_minRange = 1;

    private BehaviourTree m_tree = null!;

    private static PointToGoLogic? Pointing => SimManager.Instance?.PointToGoLogic;

    public override void BuildSubTree(BTBuilder builder)
    {
        m_tree = builder.Tree;
        builder.Condition(NeedToGo, "NeedToGo")
            .Selector("CheckJumpOff")
                .ActionFailure("Set_ForceJumpOff", () => m_tree.Blackboard.Set("ForceJumpOff", true))
                .SubTree(m_self.JumpOffTargetSubTree)
                .ActionSuccess()
            .End
            .ActiveSelector()
                .ActionFailure("UpdateTarget", UpdateTraget)
                .Sequence()
                    // Where others stand in the way already, it is as near as it gets.
                    .Selector()
                        .Action(new WalkToAction("WalkToUserPoint", "WalkToTarget", m_self.AnimWalk, m_self.Acceleration * 2, 0.8f * m_minRange))
                        .ActionSuccess()
                    .End
                    .Action(new PlayAnimationAction("IdleActivity", m_self.AnimIdleActivity));
    }

    public bool NeedToGo()
    {
        if (Pointing is not { IsPointing: true } pointing)
            return false;
        UpdateTraget();
        return !m_self.IsAnimated && !m_self.IsPointInRangeOnFloor(pointing.PointToGo, m_minRange);
    }

    public void UpdateTraget()
    {
        if (Pointing is { } pointing)
            m_tree.Blackboard.Set("WalkToTarget", pointing.PointToGo);
    }
}
