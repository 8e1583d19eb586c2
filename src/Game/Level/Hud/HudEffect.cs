using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>Particles in front of the strip and what flies to it.</summary>
public static class HudEffect
{
    /// <summary>At a place that counts in parts of the game area, from its lower left corner.</summary>
    public static ParticleEffect PlayAt(string name, float x, float y, string layer = "Interface") =>
        Play(name, Camera.Interface.ViewportToWorld(new Vector2(x, y)), layer);

    public static ParticleEffect Play(string name, Vector3 position, string layer = "Interface")
    {
        var effect = ParticleEffect.Spawn(name, position with { Z = 0 });
        effect.Object.Add(new DrawLayer { Layer = layer, Order = 10 });
        return effect;
    }
}
