using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Idle things breathe: they swell a little and settle again.</summary>
public sealed class Breathe : Component
{
    private float m_scale = 1;

    public float Amount { get; set; } = 0.03f;
    public float Seconds { get; set; } = 1.1f;

    protected override void Tick()
    {
        float phase = World.Time.RealTime / Seconds * MathF.PI;
        float scale = 1 + Amount * MathF.Sin(phase);
        // Others scale the object too (a button that sinks), so only the change is applied.
        Transform.LocalScale *= scale / m_scale;
        m_scale = scale;
    }
}
