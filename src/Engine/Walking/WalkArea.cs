using System.Numerics;

namespace Plumora.Engine;

/// <summary>A piece of flat floor. Pieces of one height that touch are one floor.</summary>
public sealed class WalkArea : Component
{
    /// <summary>Its corners in x and z of the object, one after the other.</summary>
    public IReadOnlyList<Vector2> Outline { get; set; } = [new(-5, -5), new(5, -5), new(5, 5), new(-5, 5)];

    protected internal override void OnEnabled() => World.Slot<WalkMap>().Add(this);

    protected internal override void OnDisabled() => World.Slot<WalkMap>().Remove(this);
}
