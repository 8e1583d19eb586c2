using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Something to sit on: each of its seats holds one hatchling.</summary>
public sealed partial class SimBox : Component
{
    public SceneObject?[] m_slots = [];
    public float m_minUsageTime;

    public SceneObject?[] Slots => m_slots;

    /// <summary>Seconds that a hatchling sits before it may jump off.</summary>
    public float MinUsageTime => m_minUsageTime;

    public void Validate()
    {
        foreach (var slot in m_slots)
        {
            if (slot == null)
                Log.Error("SimBox :: " + Name + " one of the slots is null");
        }
    }

    protected override void OnCreate() => Validate();
}
