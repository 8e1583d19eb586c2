using GameBT;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>A branch of a hatchling's tree that is a component of its own, because it remembers something.</summary>
public abstract class BTSubTreeBase : Component
{
    protected BTNodeConfig m_config = new();
    protected HatchlingBT m_self = null!;
    protected Walker m_navAgent = null!;
    protected Body m_rigidBody = null!;
    protected SphereCollider m_collider = null!;

    /// <summary>Adds the branch wherever the builder stands.</summary>
    public Action<BTBuilder> GetSubTree(BTNodeConfig config)
    {
        m_config = config;
        return BuildSubTree;
    }

    public virtual void BuildSubTree(BTBuilder builder) { }

    protected override void OnCreate()
    {
        m_self = Get<HatchlingBT>()!;
        m_navAgent = Get<Walker>()!;
        m_rigidBody = Get<Body>()!;
        m_collider = Get<SphereCollider>()!;
    }
}
