using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>A ball to throw, to tap and to kick.</summary>
public sealed partial class SimBall : Component
{
    public Vector3 m_resetPosition = new(0, 1, 0);
    public Template? m_resetEffect;
    public float m_kickVolumeMax = 1;
    public string m_kickAudioEvent = "beachball_bounce";

    /// <summary>The player tapped it: it hops to the nearest hatchling.</summary>
    public void HandleClick()
    {
    }
}
