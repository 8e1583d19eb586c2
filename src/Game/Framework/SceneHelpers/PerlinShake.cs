using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Lets its object wander gently around its parent's middle.</summary>
public sealed class PerlinShake : Component
{
    public Vector3 m_speed = Vector3.One;
    public Vector3 m_maxOffset = Vector3.One;

    protected override void Tick()
    {
        var at = World.Time.Time * m_speed;
        var noise = new Vector3(PerlinNoise.At(at.X, 0.123f), PerlinNoise.At(at.Y, 5.678f), PerlinNoise.At(at.Z, 7.789f));
        Transform.LocalPosition = m_maxOffset * (2 * noise - Vector3.One);
    }
}
