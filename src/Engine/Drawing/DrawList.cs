using System.Numerics;

namespace Plumora.Engine;

/// <summary>The frame's shapes in drawing order, ready to be sent to the graphics card in few batches.</summary>
public sealed class DrawList
{
    /// <summary>A picture about its pivot, its size in interface units, placed by the matrix.</summary>
    public void Add(Sprite sprite, in Matrix4x4 place, Color color, BlendMode blend = BlendMode.Normal, bool isGrey = false)
    {
    }

    /// <summary>A part of a picture (0 to 1 from its lower left) on a rectangle of the matrix's own units.</summary>
    public void AddRect(
        Sprite sprite, Vector2 min, Vector2 max, Vector2 partMin, Vector2 partMax, in Matrix4x4 place, Color color,
        BlendMode blend = BlendMode.Normal, bool isGrey = false)
    {
    }

    /// <summary>A picture on four free corners in the world, from lower left clockwise, each with a colour: ribbons, rays, rings.</summary>
    public void AddQuad(Sprite sprite, ReadOnlySpan<Vector3> corners, ReadOnlySpan<Color> colors, BlendMode blend = BlendMode.Normal)
    {
    }
}
