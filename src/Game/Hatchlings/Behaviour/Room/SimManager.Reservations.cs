using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Who holds which of the things that can't be shared.</summary>
public sealed partial class SimManager
{
    private readonly Dictionary<SceneObject, SimOwnedResource> m_ownedResources = [];
    private readonly List<SceneObject> m_released = [];

    public IReadOnlyCollection<SimOwnedResource> OwnedResources => m_ownedResources.Values;

    /// <summary>False when as many others hold it already, or the owner itself does.</summary>
    public bool LockResource(SceneObject owner, SceneObject? resource, int maxLockCount)
    {
        if (resource == null)
        {
            Log.Error("SimManager :: LockResource :: resource is null");
            return false;
        }

        if (!m_ownedResources.TryGetValue(resource, out var owned))
            m_ownedResources[resource] = owned = new SimOwnedResource(resource);
        else if (owned.owners.Count >= maxLockCount || owned.owners.Contains(owner))
            return false;
        owned.owners.Add(owner);
        owned.debugLastOwner = owner.Name;
        return true;
    }

    public void UnlockResource(SceneObject owner, SceneObject? resource)
    {
        if (resource == null || !m_ownedResources.TryGetValue(resource, out var owned) || !owned.owners.Remove(owner))
            return;
        if (owned.owners.Count == 0)
            m_ownedResources.Remove(resource);
    }

    /// <summary>Everything that the owner holds.</summary>
    public void UnlockResources(SceneObject owner)
    {
        m_released.Clear();
        foreach (var (resource, owned) in m_ownedResources)
        {
            if (owned.owners.Contains(owner))
                m_released.Add(resource);
        }

        foreach (var resource in m_released)
            UnlockResource(owner, resource);
        m_released.Clear();
    }
}
