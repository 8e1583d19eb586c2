using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Lets the hatchlings of a room live together.</summary>
public sealed partial class SimManager : SceneSingleton<SimManager, SingletonPolicyBase>
{
    private readonly List<HatchlingBT> m_agents = [];

    public List<HatchlingBT> Agents => m_agents;

    /// <summary>Whoever holds it may be sad.</summary>
    public SceneObject DepressedResource { get; set; } = null!;

    /// <summary>Whoever holds it may speak.</summary>
    public SceneObject ExtSpeechResource { get; set; } = null!;

    public SceneObject SayResource { get; set; } = null!;

    /// <summary>Where a newcomer stands.</summary>
    public SceneObject NewHatchlingPosition { get; set; } = null!;

    public bool HasNewHatchling { get; set; }

    public void AddAgent(HatchlingBT agent)
    {
        if (!m_agents.Contains(agent))
            m_agents.Add(agent);
    }

    /// <summary>Adds all agents near a point, in their order.</summary>
    public void GetAgentsInRadius(Vector3 pos, float radius, HatchlingBT? self, List<HatchlingBT> res)
    {
        foreach (var agent in m_agents)
        {
            if (agent.IsAlive && agent != self && Vector3.DistanceSquared(agent.Transform.Position, pos) <= radius * radius)
                res.Add(agent);
        }
    }

    /// <summary>Its place while outfits are chosen.</summary>
    public Vector3 GetShopOpenPosition(HatchlingBT agent) => agent.Transform.Position;
}
