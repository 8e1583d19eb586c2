using System.Numerics;

namespace Plumora.Engine;

/// <summary>Where a widget stands, said in the line that makes it. Anchors count 0 left or bottom to 1 right or top.</summary>
public static class Placing
{
    /// <summary>Offset of the pivot from the anchor, in units.</summary>
    public static T At<T>(this T placed, float x, float y) where T : IHasRect
    {
        placed.Rect.AnchoredPosition = new Vector2(x, y);
        return placed;
    }

    public static T Sized<T>(this T placed, float width, float height) where T : IHasRect
    {
        placed.Rect.Size = new Vector2(width, height);
        return placed;
    }

    /// <summary>Hangs on one point of the parent and keeps its size.</summary>
    public static T Anchor<T>(this T placed, float x, float y) where T : IHasRect
    {
        var size = placed.Rect.Size;
        placed.Rect.AnchorMin = placed.Rect.AnchorMax = new Vector2(x, y);
        placed.Rect.SizeDelta = size;
        return placed;
    }

    public static T Pivot<T>(this T placed, float x, float y) where T : IHasRect
    {
        placed.Rect.Pivot = new Vector2(x, y);
        return placed;
    }

    /// <summary>Covers the parent but for these margins.</summary>
    public static T Fill<T>(this T placed, float left = 0, float bottom = 0, float right = 0, float top = 0) where T : IHasRect =>
        placed.Span(0, 0, 1, 1, left, bottom, right, top);

    /// <summary>A strip along the parent's upper edge.</summary>
    public static T FillTop<T>(this T placed, float height, float margin = 0, float down = 0) where T : IHasRect =>
        placed.Span(0, 1, 1, 1, margin, -height - down, margin, down);

    /// <summary>Held between two anchors, with margins inwards.</summary>
    public static T Span<T>(
        this T placed, float minX, float minY, float maxX, float maxY,
        float left = 0, float bottom = 0, float right = 0, float top = 0) where T : IHasRect
    {
        var rect = placed.Rect;
        rect.AnchorMin = new Vector2(minX, minY);
        rect.AnchorMax = new Vector2(maxX, maxY);
        rect.OffsetMin = new Vector2(left, bottom);
        rect.OffsetMax = new Vector2(-right, -top);
        return placed;
    }

    public static T Scaled<T>(this T placed, float scale) where T : IHasRect
    {
        placed.Rect.SetScale(scale);
        return placed;
    }

    /// <summary>Starts hidden.</summary>
    public static T Hidden<T>(this T placed) where T : IHasRect
    {
        placed.Rect.Object.SetActive(false);
        return placed;
    }
}
