using System.Numerics;

namespace Plumora.Engine;

/// <summary>Lays a sprite over a rectangle: stretched or with its borders kept, whole, cut straight or as a pie.</summary>
internal readonly ref struct PictureShape(
    AtlasImage image, Sprite sprite, Vector2 min, Vector2 size, bool flipX, bool flipY)
{
    public void AddWhole(DrawList list, in Matrix4x4 place, uint color, bool isSliced) =>
        AddGrid(list, place, color, isSliced, new Vector2(float.MinValue), new Vector2(float.MaxValue));

    /// <summary>
    /// Copies side by side, and above each other where the sprite repeats upright too. Neighbours end and begin at the very same
    /// place, so that nothing shows between them. The scroll counts in copies.
    /// </summary>
    public void AddRepeated(DrawList list, in Matrix4x4 place, uint color, Vector2 scroll)
    {
        scroll -= Vector2.Truncate(scroll);
        scroll += new Vector2(scroll.X < 0 ? 1 : 0, scroll.Y < 0 ? 1 : 0);
        if (!sprite.IsTile)
        {
            var whole = new Vector2(image.Min.Y, image.Max.Y);
            AddRow(list, place, color, scroll.X, new Vector2(min.Y) + whole * (size.Y / sprite.Size.Y), whole);
            return;
        }

        float end = min.Y + size.Y, part = scroll.Y * sprite.Size.Y;
        for (float bottom = min.Y; bottom < end; part = 0)
        {
            float top = Math.Min(bottom + sprite.Size.Y - part, end);
            AddRow(list, place, color, scroll.X, new Vector2(bottom, top), new Vector2(part, part + top - bottom));
            bottom = top;
        }
    }

    /// <summary>Heights go from X to Y, in the rectangle and in the sprite.</summary>
    private void AddRow(DrawList list, in Matrix4x4 place, uint color, float scroll, Vector2 height, Vector2 partHeight)
    {
        float end = min.X + size.X, part = scroll * sprite.Size.X;
        for (float left = min.X; left < end; part = 0)
        {
            float right = Math.Min(left + sprite.Size.X - part, end);
            list.AddPart(image, new Vector2(left, height.X), new Vector2(right, height.Y),
                new Vector2(part, partHeight.X), new Vector2(part + right - left, partHeight.Y), place, color);
            left = right;
        }
    }

    public void AddCut(DrawList list, in Matrix4x4 place, uint color, bool isSliced, FillDirection direction, float amount)
    {
        Vector2 from = new(float.MinValue), to = new(float.MaxValue);
        switch (direction)
        {
            case FillDirection.LeftToRight: to.X = min.X + size.X * amount; break;
            case FillDirection.RightToLeft: from.X = min.X + size.X * (1 - amount); break;
            case FillDirection.BottomToTop: to.Y = min.Y + size.Y * amount; break;
            default: from.Y = min.Y + size.Y * (1 - amount); break;
        }

        AddGrid(list, place, color, isSliced, from, to);
    }

    /// <summary>From the top around the middle.</summary>
    public void AddPie(DrawList list, in Matrix4x4 place, uint color, float amount, bool isClockwise)
    {
        Span<Vector2> points = stackalloc Vector2[4];
        Span<Vector2> parts = stackalloc Vector2[4];
        ReadOnlySpan<uint> colors = [color, color, color, color];
        var half = new Vector2(0.5f);
        for (float from = 0; from < amount;)
        {
            // Each piece ends at a corner of the rectangle at the latest.
            float to = Math.Min(amount, MathF.Floor(from * 4 + 0.5f + 1e-4f) / 4 + 0.125f);
            parts[0] = half;
            parts[1] = OnEdge(isClockwise ? from : -from);
            parts[2] = parts[3] = OnEdge(isClockwise ? to : -to);
            for (int i = 0; i < 4; i++)
            {
                points[i] = min + parts[i] * size;
                parts[i] = new Vector2(flipX ? 1 - parts[i].X : parts[i].X, flipY ? 1 - parts[i].Y : parts[i].Y) * sprite.Size;
            }

            list.AddFree(image, points, parts, place, colors);
            from = to;
        }
    }

    private static Vector2 OnEdge(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        return new Vector2(sin, cos) / Math.Max(MathF.Abs(sin), MathF.Abs(cos)) * 0.5f + new Vector2(0.5f);
    }

    private void AddGrid(DrawList list, in Matrix4x4 place, uint color, bool isSliced, Vector2 from, Vector2 to)
    {
        Span<Vector2> xs = stackalloc Vector2[4];
        Span<Vector2> ys = stackalloc Vector2[4];
        int columns = isSliced && sprite.Border.X + sprite.Border.Z > 0 ? 4 : 2;
        int rows = isSliced && sprite.Border.Y + sprite.Border.W > 0 ? 4 : 2;
        Stops(xs[..columns], min.X, size.X, sprite.Size.X, image.Min.X, image.Max.X, sprite.Border.X, sprite.Border.Z, flipX);
        Stops(ys[..rows], min.Y, size.Y, sprite.Size.Y, image.Min.Y, image.Max.Y, sprite.Border.Y, sprite.Border.W, flipY);
        var stretch = size / sprite.Size;
        if (columns == 2 && DrawList.IsDrawnOut(stretch.X, stretch.Y))
            LeaveOutAir(xs, min.X, size.X, sprite.Size.X, flipX);
        if (rows == 2 && DrawList.IsDrawnOut(stretch.Y, stretch.X))
            LeaveOutAir(ys, min.Y, size.Y, sprite.Size.Y, flipY);
        for (int y = 1; y < rows; y++)
        {
            var (bottom, top) = Cut(ys[y - 1], ys[y], from.Y, to.Y);
            if (bottom.X == top.X)
                continue;
            for (int x = 1; x < columns; x++)
            {
                var (left, right) = Cut(xs[x - 1], xs[x], from.X, to.X);
                if (left.X == right.X)
                    continue;
                list.AddPart(image, new Vector2(left.X, bottom.X), new Vector2(right.X, top.X),
                    new Vector2(left.Y, bottom.Y), new Vector2(right.Y, top.Y), place, color);
            }
        }
    }

    /// <summary>Each stop holds a place in the rectangle and the place in the sprite that is shown there.</summary>
    private static void Stops(
        Span<Vector2> stops, float start, float length, float whole, float first, float last, float before, float after, bool isFlipped)
    {
        if (stops.Length == 2)
        {
            float stretch = length / whole;
            stops[0] = new Vector2(start + first * stretch, first);
            stops[1] = new Vector2(start + length + (last - whole) * stretch, last);
        }
        else
        {
            float fit = Math.Min(1, length / (before + after));
            stops[0] = new Vector2(start + first, first);
            stops[1] = new Vector2(start + before * fit, before);
            stops[2] = new Vector2(start + length - after * fit, whole - after);
            stops[3] = new Vector2(start + length + last - whole, last);
        }

        for (int i = 0; isFlipped && i < stops.Length; i++)
            stops[i].X = 2 * start + length - stops[i].X;
    }

    /// <summary>Drawn out with the rest, the soft pixels at its sides would be a strip that one sees through.</summary>
    private void LeaveOutAir(Span<Vector2> stops, float start, float length, float whole, bool isFlipped)
    {
        float pixel = 1 / image.Scale, filled = MathF.Max(1, MathF.Floor(whole * image.Scale + 0.01f)) * pixel;
        stops[0] = new Vector2(isFlipped ? start + length : start, pixel / 2);
        stops[1] = new Vector2(isFlipped ? start : start + length, filled - pixel / 2);
    }

    private static (Vector2 From, Vector2 To) Cut(Vector2 a, Vector2 b, float from, float to)
    {
        if (a.X == b.X)
            return (a, a);
        float start = Math.Clamp(a.X, from, to), end = Math.Clamp(b.X, from, to);
        float slope = (b.Y - a.Y) / (b.X - a.X);
        return (new Vector2(start, a.Y + (start - a.X) * slope), new Vector2(end, a.Y + (end - a.X) * slope));
    }
}
