using System.Numerics;
using GameBT;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>Goes for a coin or a fruit that nobody else is after.</summary>
public sealed class CollectItemsSubTree : BTSubTreeBase, ICollectsIslandItems
{
    private const float ArrivalDistance = 0.125f;
    private const float SecondsToEat = 1.6f;

    public string m_tag = RoomTags.Collectable;

    private SceneObject? m_target;
    private IIslandCollectable? m_collectable;
    private BehaviourTree m_tree = null!;

    public IIslandCollectable? Collectable => m_target is { IsAlive: true } ? m_collectable : null;

    public override void BuildSubTree(BTBuilder builder)
    {
        m_tree = builder.Tree;
        builder.Cooldown(1, 1, name: "CollectItems")
            .Condition(SelectCollectableTarget)
            // Whoever is called away leaves it to the others.
            .Wrapper("LeaveCollectable", null, _ => ForgetTarget())
            .ActiveSelector()
                .Condition(() => !UpdateTarget())
                .Sequence()
                    .Selector()
                        .Action(new WalkToAction("WalkToCollectable", "WalkToTarget", m_self.AnimWalk, m_self.Acceleration * 2, ArrivalDistance))
                        .ActionFailure("UnlockTargetCollectable", ForgetTarget)
                    .End
                    .ActionSuccess("StopCollectable", () => Collectable?.Stop())
                    .Parallel(Parallel.Policy.All, Parallel.Policy.One, "CollectionAnim")
                        .Action(new PlayAnimationAction("Eating", "CollectAnim", isAnimFromBlackboard: true))
                        .Sequence()
                            .ActionSuccess("PlayEatingAudio", () => AudioWrapper.Instance.PostEvent("hatchling_eat"))
                            .Wait(SecondsToEat)
                            .ActionSuccess("Collect", Collect)
                        .End
                    .End
                    .ActionSuccess("UnlockTargetCollectable", ForgetTarget);
    }

    /// <summary>Reserves an item; false when there is none to be had.</summary>
    public bool SelectCollectableTarget()
    {
        foreach (var item in SimManager.Instance!.FindItems(m_tag))
        {
            if (!item.IsActive || item.Get<IIslandCollectable>() is not { CanBeCollected: true } collectable || !SimManager.Instance.LockResource(Object, item, 1))
                continue;
            m_target = item;
            m_collectable = collectable;
            SetWalkPoint(item, collectable);
            m_tree.Blackboard.Set("CollectAnim", collectable.CollectAnimation ?? "");
            return true;
        }

        return false;
    }

    /// <summary>Follows an item that rolls. False when it is gone.</summary>
    public bool UpdateTarget()
    {
        if (Collectable is { IsCollected: false } collectable)
        {
            SetWalkPoint(m_target!, collectable);
            return true;
        }

        UnlockTarget();
        return false;
    }

    public void UnlockTarget()
    {
        if (m_target != null)
            SimManager.Instance?.UnlockResource(Object, m_target);
    }

    public void Collect() => Collectable?.Collect();

    public void OnCollectIslandItem(IIslandCollectable item)
    {
        // What is eaten waits for the bite.
        if (string.IsNullOrEmpty(Collectable?.CollectAnimation))
            ForgetTarget();
    }

    private void SetWalkPoint(SceneObject item, IIslandCollectable collectable)
    {
        var place = item.Transform.Position;
        var offset = collectable.TargetOffset;
        m_tree.Blackboard.Set("WalkToTarget", new Vector3(place.X + offset.X, offset.Y, place.Z + offset.Z));
    }

    private void ForgetTarget()
    {
        UnlockTarget();
        m_target = null;
        m_collectable = null;
    }
}
