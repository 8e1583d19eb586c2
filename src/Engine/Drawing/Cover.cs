using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Tells that something opaque is drawn right after it: whatever lies behind these areas needn't be drawn, nor looked at when it
/// moves. They may overlap, and should keep off the soft edge of what they stand for.
/// </summary>
public sealed class Cover : Drawable
{
    /// <summary>In the object's own measure.</summary>
    public List<(Vector2 Min, Vector2 Max)> Areas { get; } = [];

    protected internal override void Draw(DrawList list)
    {
        var place = Transform.WorldMatrix;
        foreach (var (min, max) in Areas)
            list.AddCover(min, max, place);
    }
}
