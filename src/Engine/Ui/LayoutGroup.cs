using System.Numerics;

namespace Plumora.Engine;

/// <summary>Arranges its active children in their order, from the upper left.</summary>
public abstract class LayoutGroup : Arranger
{
    private readonly List<UIRect> m_members = [];

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Padding { get; set; }

    public Vector2 Spacing { get; set; }

    /// <summary>Where the whole stands when there is room left: 0 left or bottom, 1 right or top.</summary>
    public Vector2 Alignment { get; set; } = new(0.5f);

    /// <summary>The own rectangle takes the content's width or height.</summary>
    public bool FitWidth { get; set; }

    public bool FitHeight { get; set; }

    /// <summary>Room that the children need, padding included.</summary>
    public Vector2 ContentSize { get; private set; }

    /// <summary>The same as it would be now, for who needs it before anything is laid out or seen.</summary>
    public Vector2 MeasureContent()
    {
        Collect();
        var padding = new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);
        return Measure(m_members, Rect.Size - padding) + padding;
    }

    protected override int ReadState()
    {
        Collect();
        var hash = new HashCode();
        hash.Add(Rect.Size);
        hash.Add(Padding);
        hash.Add(Spacing);
        hash.Add(Alignment);
        hash.Add(FitWidth);
        hash.Add(FitHeight);
        foreach (var member in m_members)
        {
            hash.Add(member.Object.GetHashCode());
            hash.Add(member.Size);
            hash.Add(ShareOf(member));
        }

        return hash.ToHashCode();
    }

    protected override void Arrange()
    {
        ContentSize = MeasureContent();
        var padding = new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);
        Resize(ContentSize, FitWidth, FitHeight);
        var room = Rect.Size - padding;
        var rest = room - (ContentSize - padding);
        Place(m_members, room, new Vector2(Padding.X + rest.X * Alignment.X, Padding.W + rest.Y * (1 - Alignment.Y)));
    }

    protected abstract Vector2 Measure(List<UIRect> members, Vector2 room);

    /// <summary>The start counts rightwards and downwards from the upper left corner.</summary>
    protected abstract void Place(List<UIRect> members, Vector2 room, Vector2 start);

    protected static float ShareOf(UIRect member) => member.Object.Get<LayoutElement>()?.Share ?? 0;

    /// <summary>Puts a member's upper left corner at a distance from the group's, rightwards and downwards.</summary>
    protected static void Put(UIRect member, Vector2 corner, Vector2 size)
    {
        member.AnchorMin = member.AnchorMax = new Vector2(0, 1);
        member.SizeDelta = size;
        member.AnchoredPosition = new Vector2(corner.X + size.X * member.Pivot.X, -corner.Y - size.Y * (1 - member.Pivot.Y));
    }

    private void Collect()
    {
        m_members.Clear();
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++)
        {
            if (children[i].ActiveSelf && children[i].Transform is UIRect rect && children[i].Get<LayoutElement>() is not { Ignored: true })
                m_members.Add(rect);
        }
    }
}
