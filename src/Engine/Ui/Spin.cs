namespace Plumora.Engine;

/// <summary>Turns its object round and round in real time, for as long as it is seen.</summary>
public sealed class Spin : Component
{
    public float DegreesPerSecond { get; set; } = -200;

    protected internal override void Tick() =>
        Transform.LocalAngle = (Transform.LocalAngle + DegreesPerSecond * World.Time.RealDelta) % 360;
}
