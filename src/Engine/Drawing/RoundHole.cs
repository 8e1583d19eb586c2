using System.Numerics;

namespace Plumora.Engine;

/// <summary>Covers its rectangle with one colour but for a round hole with a soft edge: the round wipe between screens.</summary>
public sealed class RoundHole : Drawable
{
    private const int Pieces = 64;

    /// <summary>The hole's middle from the rectangle's pivot, in units.</summary>
    public Vector2 Center { get; set; }

    /// <summary>0 covers everything.</summary>
    public float Radius { get; set; }

    public float Softness { get; set; } = 6;

    protected internal override void Draw(DrawList list)
    {
        var place = Transform.WorldMatrix;
        var image = list.Find(Pictures.Blank, 1, isGrey: false, isSettled: false);
        uint full = list.ToVertexColor(Color, Blend);
        if (Radius <= 0)
        {
            list.AddPart(image, Rect.Min, Rect.Max, Vector2.Zero, Vector2.One, place, full);
            return;
        }

        uint none = list.ToVertexColor(Color.WithAlpha(0), Blend);
        Vector2 low = Rect.Min - Center, high = Rect.Max - Center;
        float far = 2 * Math.Max(Vector2.Abs(low).Length(), Vector2.Abs(high).Length());
        // A small hole has a narrower edge, so that it closes to a point instead of vanishing.
        float edge = Math.Min(Softness / 2, Radius);
        float inner = Radius - edge, outer = Radius + edge;
        ReadOnlySpan<Vector2> parts = [Vector2.Zero, Vector2.Zero, Vector2.Zero, Vector2.Zero];
        ReadOnlySpan<uint> soft = [none, none, full, full];
        ReadOnlySpan<uint> solid = [full, full, full, full];
        Span<Vector2> points = stackalloc Vector2[4];
        var from = Vector2.UnitX;
        for (int i = 1; i <= Pieces; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Pieces);
            var to = new Vector2(cos, sin);
            Ring(points, from, to, inner, outer);
            list.AddFree(image, points, parts, place, soft);
            // The outermost ring reaches beyond the rectangle, whose edge is the window's for a wipe.
            Ring(points, from, to, outer, Math.Max(outer, far));
            list.AddFree(image, points, parts, place, solid);
            from = to;
        }
    }

    private void Ring(Span<Vector2> points, Vector2 from, Vector2 to, float near, float far)
    {
        points[0] = Center + from * near;
        points[1] = Center + to * near;
        points[2] = Center + to * far;
        points[3] = Center + from * far;
    }
}
