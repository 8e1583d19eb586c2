using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Rocks its object to and fro around where it was put: boats, palms, clouds.</summary>
public sealed class Sway : Component
{
    private Vector3 m_place;
    private float m_angle;

    public Vector2 Way { get; set; }
    public float Degrees { get; set; }
    public float Seconds { get; set; } = 4;

    /// <summary>0 to 1: where in its movement it begins, so that neighbours don't move as one.</summary>
    public float Phase { get; set; }

    protected override void OnFirstRun()
    {
        m_place = Transform.LocalPosition;
        m_angle = Transform.LocalAngle;
    }

    protected override void Tick()
    {
        float turn = (World.Time.RealTime / Seconds + Phase) * MathF.Tau;
        if (Degrees != 0)
            Transform.LocalAngle = m_angle + Degrees * MathF.Sin(turn);
        if (Way != Vector2.Zero)
            Transform.LocalPosition = m_place + new Vector3(Way * MathF.Sin(turn + 1), 0);
    }
}
