using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Rocks its object to and fro around where it was put: boats, palms, clouds.</summary>
public sealed class Sway : Component
{
    // Slow things take a step now and then, all at once: nobody sees it, and the screen rests in between.
    private const float SlowSpeed = 10;
    private const float SlowSteps = 20;

    private Vector3 m_place;
    private float m_angle;

    public Vector2 Way { get; set; }
    public float Degrees { get; set; }
    public float Seconds { get; set; } = 4;

    /// <summary>0 to 1: where in its movement it begins, so that neighbours don't move as one.</summary>
    public float Phase { get; set; }

    protected override void OnFirstRun()
    {
        m_place = Place;
        m_angle = Transform.LocalAngle;
    }

    protected override void Tick()
    {
        float time = World.Time.RealTime;
        if (Degrees == 0 && Way.Length() * MathF.Tau < SlowSpeed * Seconds)
            time = MathF.Floor(time * SlowSteps) / SlowSteps;
        float turn = (time / Seconds + Phase) * MathF.Tau;
        if (Degrees != 0)
            Transform.LocalAngle = m_angle + Degrees * MathF.Sin(turn);
        if (Way != Vector2.Zero)
            Place = m_place + new Vector3(Way * MathF.Sin(turn + 1), 0);
    }

    /// <summary>From where a widget is anchored, which changes with the window.</summary>
    private Vector3 Place
    {
        get => Transform is UIRect rect ? new Vector3(rect.AnchoredPosition, 0) : Transform.LocalPosition;
        set
        {
            if (Transform is UIRect rect)
                rect.AnchoredPosition = new Vector2(value.X, value.Y);
            else
                Transform.LocalPosition = value;
        }
    }
}
