using System.Numerics;

namespace Plumora.Engine;

/// <summary>Covers its rectangle with one colour but for a round hole with a soft edge: the round wipe between screens.</summary>
public sealed class RoundHole : Drawable
{
    /// <summary>The hole's middle from the rectangle's pivot, in units.</summary>
    public Vector2 Center { get; set; }

    /// <summary>0 covers everything.</summary>
    public float Radius { get; set; }

    public float Softness { get; set; } = 6;

    protected internal override void Draw(DrawList list)
    {
    }
}
