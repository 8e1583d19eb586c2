using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>A light that is never quite the same: lanterns, glints, stars.</summary>
public sealed class Flicker : Component
{
    private float m_opacity;
    private Drawable? m_light;

    public float Amount { get; set; } = 0.3f;
    public float Seconds { get; set; } = 5;
    public float Phase { get; set; }

    protected override void OnFirstRun()
    {
        m_light = Get<Drawable>();
        m_opacity = m_light?.Opacity ?? 0;
    }

    protected override void Tick()
    {
        float turn = (World.Time.RealTime / Seconds + Phase) * MathF.Tau;
        // Two waves that don't fit together seem like chance.
        float darker = (MathF.Sin(turn) + MathF.Sin(turn * 2.7f) + 2) / 4;
        m_light?.Opacity = m_opacity * (1 - Amount * darker);
    }
}
