using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// A rectangle of the interface: held between two anchors of its parent's rectangle (0 left or bottom, 1 right or top),
/// with a pivot, an offset and a size that is added to what lies between the anchors. 100 units are 1 world unit.
/// </summary>
public sealed class UIRect : Transform, IHasRect
{
    private Vector2 m_anchorMin = new(0.5f);
    private Vector2 m_anchorMax = new(0.5f);
    private Vector2 m_pivot = new(0.5f);
    private Vector2 m_anchoredPosition;
    private Vector2 m_sizeDelta = new(100);
    private float m_depth;
    private Vector2 m_size;
    private Vector2 m_localXY;
    private bool m_isPlaced;

    internal UIRect(SceneObject owner) : base(owner) { }

    UIRect IHasRect.Rect => this;

    public Vector2 AnchorMin
    {
        get => m_anchorMin;
        set => Set(ref m_anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => m_anchorMax;
        set => Set(ref m_anchorMax, value);
    }

    public Vector2 Pivot
    {
        get => m_pivot;
        set => Set(ref m_pivot, value);
    }

    /// <summary>The pivot's offset from its anchor point.</summary>
    public Vector2 AnchoredPosition
    {
        get => m_anchoredPosition;
        set => Set(ref m_anchoredPosition, value);
    }

    /// <summary>What is added to the distance between the anchors; the size itself when both anchors meet.</summary>
    public Vector2 SizeDelta
    {
        get => m_sizeDelta;
        set => Set(ref m_sizeDelta, value);
    }

    /// <summary>Lower left corner's distance from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => m_anchoredPosition - m_sizeDelta * m_pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - m_pivot);
        }
    }

    /// <summary>Upper right corner's distance from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => m_anchoredPosition + m_sizeDelta * (Vector2.One - m_pivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * m_pivot;
        }
    }

    /// <summary>The size in units. Setting it keeps the anchors.</summary>
    public Vector2 Size
    {
        get
        {
            Place();
            return m_size;
        }
        set => SizeDelta = value - ParentSize * (m_anchorMax - m_anchorMin);
    }

    public float Width => Size.X;
    public float Height => Size.Y;

    /// <summary>Lower left and upper right corner around the pivot, in own units.</summary>
    public Vector2 Min => -m_pivot * Size;
    public Vector2 Max => (Vector2.One - m_pivot) * Size;

    public override Vector3 LocalPosition
    {
        get
        {
            Place();
            return new Vector3(m_localXY, m_depth);
        }
        set
        {
            var change = new Vector2(value.X, value.Y) - new Vector2(LocalPosition.X, LocalPosition.Y);
            if (m_depth != value.Z)
            {
                m_depth = value.Z;
                Invalidate();
            }

            AnchoredPosition += change;
        }
    }

    /// <summary>The four corners in the world, from bottom left clockwise.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        Vector2 min = Min, max = Max;
        corners[0] = ToWorld(new Vector3(min, 0));
        corners[1] = ToWorld(new Vector3(min.X, max.Y, 0));
        corners[2] = ToWorld(new Vector3(max, 0));
        corners[3] = ToWorld(new Vector3(max.X, min.Y, 0));
    }

    /// <summary>Whether a point of the world (depth ignored) lies inside.</summary>
    public bool Contains(Vector3 worldPoint)
    {
        var local = FromWorld(worldPoint with { Z = Position.Z });
        Vector2 min = Min, max = Max;
        return local.X >= min.X && local.Y >= min.Y && local.X <= max.X && local.Y <= max.Y;
    }

    internal override void InvalidateAll()
    {
        Displace();
        base.InvalidateAll();
    }

    private Vector2 ParentSize => (Parent as UIRect)?.Size ?? Vector2.Zero;

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Displace();
        Invalidate();
    }

    /// <summary>Size and place are worked out again when next read, here and below.</summary>
    private void Displace()
    {
        if (!m_isPlaced)
            return;
        m_isPlaced = false;
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++)
        {
            if (children[i].Transform is UIRect rect)
            {
                rect.Displace();
                rect.Invalidate();
            }
        }
    }

    private void Place()
    {
        if (m_isPlaced)
            return;
        var parent = Parent as UIRect;
        var parentSize = parent?.Size ?? Vector2.Zero;
        var parentMin = parent?.Min ?? Vector2.Zero;
        m_size = parentSize * (m_anchorMax - m_anchorMin) + m_sizeDelta;
        var anchor = m_anchorMin + (m_anchorMax - m_anchorMin) * m_pivot;
        m_localXY = parentMin + parentSize * anchor + m_anchoredPosition;
        m_isPlaced = true;
    }
}
