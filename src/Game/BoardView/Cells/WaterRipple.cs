/*
 * Repeats one ring without end: Rest moves it and sets the clock below zero, and Tick counts up
 * through the wait and then the spread.
 */
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>A ring that spreads on the water, now here, now there in its cell.</summary>
public sealed class WaterRipple : Component
{
    private const float Seconds = 1.8f;
    private const float Reach = 0.22f;

    private Picture? m_ring;
    private Vector3 m_middle;
    private float m_time;

    protected override void OnFirstRun()
    {
        m_ring = Get<Picture>();
        m_middle = Transform.LocalPosition;
        // The first wait may be as short as 0 seconds, later ones last at least 2, so ripples
        // start out of step.
        Rest(0);
    }

    protected override void Tick()
    {
        m_time += World.Time.Delta;
        if (m_time >= Seconds)
            Rest(2);
        // Stays 0 while waiting, which keeps the ring invisible.
        float share = Math.Max(0, m_time / Seconds);
        Transform.LocalScale = new Vector3(0.1f + 0.5f * share, 0.05f + 0.28f * share, 1);
        // Fades in over the first fifth, peaks at 0.48, then fades to 0.
        if (m_ring != null)
            m_ring.Opacity = Math.Min(share * 5, 1) * (1 - share) * 0.6f;
    }

    private void Rest(float least)
    {
        m_time = -LookRandom.Range(least, 7f);
        Transform.LocalPosition = m_middle + new Vector3(LookRandom.Range(-Reach, Reach), LookRandom.Range(-Reach, Reach), 0);
    }
}
