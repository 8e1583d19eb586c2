using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>Rockets over the board, for as long as the birds of a won level take off and a little longer.</summary>
public sealed class FireworkShow : Component
{
    private const int Rockets = 22;
    private const float Interval = 0.13f;

    private float m_wait;
    private int m_fired;

    public static Template Template { get; } = new("Fireworks", made => made.Add<FireworkShow>());

    protected override void Tick()
    {
        m_wait -= World.Time.Delta;
        if (m_wait > 0)
            return;
        m_wait += Interval;
        var rocket = HudEffect.PlayAt("firework", LookRandom.Range(0.15f, 0.85f), LookRandom.Range(0.28f, 0.72f));
        rocket.Transform.LocalScale = new Vector3(LookRandom.Range(1.3f, 2.2f));
        if (++m_fired == Rockets)
            Object.Remove();
    }
}
