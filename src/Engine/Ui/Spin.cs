namespace Plumora.Engine;

/// <summary>Turns its object round and round in real time, for as long as it is seen.</summary>
public sealed class Spin : Component
{
    private float m_angle;

    public float DegreesPerSecond { get; set; } = -180;

    /// <summary>Moves on in steps of this many degrees, as a ring of dots does; 0 turns smoothly.</summary>
    public float Step { get; set; }

    protected internal override void Tick()
    {
        m_angle = (m_angle + DegreesPerSecond * World.Time.RealDelta) % 360;
        Transform.LocalAngle = Step > 0 ? MathF.Floor(m_angle / Step) * Step : m_angle;
    }
}
