using System.Numerics;
using GameBT;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>Walks to the decoration that the player tapped, and does there what can be done.</summary>
public sealed class UserClickDecoSubTree : BTSubTreeBase
{
    private const string IsHandling = "IsUserClickDeco";

    private Decoration? m_clickedDeco;
    private BehaviourTree m_tree = null!;

    public override void BuildSubTree(BTBuilder builder)
    {
        m_tree = builder.Tree;
        builder.Restarter()
            .Condition(() => m_self.ClickedDeco is { } clicked && clicked != m_clickedDeco)
            .Wrapper("ReleaseClickedDeco", null, _ => ReleaseClickedDeco())
                .Sequence()
                    .Condition(NeedHandleClickedDeco, "NeedHandleClickedDeco")
                    .ActionSuccess("SetDecoToInteract", () => m_self.SetDecorationToInteract(m_clickedDeco))
                    .SubTree(m_self.InteractWithDecoSubTree);
    }

    /// <summary>Takes over a fresh tap; false without one.</summary>
    public bool NeedHandleClickedDeco()
    {
        if (m_self.ClickedDeco is not { } clicked)
            return false;
        m_clickedDeco = clicked;
        m_tree.Blackboard.Set(IsHandling, true);
        return true;
    }

    /// <summary>Where the decoration is used, or else a free place beside it.</summary>
    public void SelectWalkTarget()
    {
        if (m_clickedDeco is not { } deco)
            return;
        var place = deco.Transform.Position;
        var target = deco is { CanBeUsed: true, ActivityPoints: [var first, ..] }
            ? first.Transform.Position
            : WalkMap.Current.Nearest(place - Vector3.UnitX, 0.5f) ?? WalkMap.Current.Nearest(place + Vector3.UnitX, 0.5f) ?? place;
        m_tree.Blackboard.Set("WalkToTarget", target);
    }

    private void ReleaseClickedDeco()
    {
        m_clickedDeco = null;
        m_tree.Blackboard.Set(IsHandling, false);
    }
}
