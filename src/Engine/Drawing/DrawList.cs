using System.Numerics;

namespace Plumora.Engine;

/// <summary>The frame's shapes in drawing order, ready to be sent to the graphics card in few batches.</summary>
public sealed partial class DrawList
{
    private const int StartQuads = 4096;

    private Vertex[] m_vertices = new Vertex[StartQuads * 4];
    private ushort[] m_pages = new ushort[StartQuads];
    private bool[] m_isStill = new bool[StartQuads];
    private int m_quadCount;

    // Of the camera that is being served.
    private float m_pixelsPerWorldUnit;
    private Vector2 m_pixelOrigin;
    private Vector2 m_window;

    // What the clip area of the present drawable leaves of the window, in the world.
    private Vector2 m_visibleMin;
    private Vector2 m_visibleMax;
    private int m_visibleClip;

    private Matrix4x4 m_projection;
    private bool m_isPerspective;
    private bool m_isUpright;
    private Vector3 m_eye;
    private Vector3 m_forward;
    private float m_opacity = 1;

    /// <summary>While images are only asked for: whether all counts as resting, or as moving.</summary>
    internal bool? IsRehearsing { get; private set; }

    /// <summary>Shapes of the whole frame.</summary>
    public int QuadCount => m_quadCount;

    internal IImageSource? Images { get; set; }

    internal Vertex[] VertexArray => m_vertices;

    internal ReadOnlySpan<Vertex> Vertices => m_vertices.AsSpan(0, m_quadCount * 4);

    /// <summary>A picture about its pivot, its size in interface units, placed by the matrix.</summary>
    public void Add(Sprite sprite, in Matrix4x4 place, Color color, BlendMode blend = BlendMode.Normal, bool isGrey = false)
    {
        var pivot = sprite.Pivot * sprite.Size;
        if (Misses(place, -pivot, sprite.Size))
            return;
        var image = Find(sprite, PixelsPerUnit(place), isGrey, isSettled: false);
        uint tint = ToVertexColor(color, blend);
        if (image.Islands == null)
            AddSolid(image, image.Min - pivot, image.Max - pivot, image.Min, image.Max, place, tint, isSeen: true);
        else
            AddPart(image, image.Min - pivot, image.Max - pivot, image.Min, image.Max, place, tint);
    }

    /// <summary>How large a stretched picture has to be drawn. One that is drawn out mainly one way is meant to be smooth that way.</summary>
    internal static float Detail(Vector2 stretch)
    {
        float most = Math.Max(stretch.X, stretch.Y), least = Math.Min(stretch.X, stretch.Y);
        return IsDrawnOut(most, least) ? Math.Max(1, least) : most;
    }

    /// <summary>Stretched mainly this way, not the other.</summary>
    internal static bool IsDrawnOut(float stretch, float other) => stretch > 1 && stretch > 2 * other;

    /// <summary>Screen pixels for one unit of the matrix.</summary>
    internal float PixelsPerUnit(in Matrix4x4 place)
    {
        float x = place.M11 * place.M11 + place.M12 * place.M12 + place.M13 * place.M13;
        float y = place.M21 * place.M21 + place.M22 * place.M22 + place.M23 * place.M23;
        float scale = MathF.Sqrt(Math.Max(x, y)) * m_pixelsPerWorldUnit;
        // What is very near or behind the eye isn't looked at closely, and would take up huge images.
        return !m_isPerspective ? scale : scale / Math.Max(1, Math.Abs(Vector3.Dot(place.Translation - m_eye, m_forward)));
    }

    internal float PixelsPerWorldUnit => m_pixelsPerWorldUnit;

    internal AtlasImage Find(Sprite sprite, float scale, bool isGrey, bool isSettled) =>
        Images?.Find(sprite, scale, isGrey, isSettled && IsRehearsing == null) ?? sprite.Headless;

    internal AtlasImage Find(Glyph glyph, float scale, float outline, int shift, bool isSettled) =>
        Images?.Find(glyph, scale, outline, shift, isSettled && IsRehearsing == null) ?? AtlasImage.None;

    internal uint ToVertexColor(Color color, BlendMode blend)
    {
        // Multiplied by opacity but without one of its own, a colour is added to what lies behind.
        uint value = color.ToPremultiplied(m_opacity);
        return blend == BlendMode.Additive ? value & 0x00FFFFFF : value;
    }

    /// <summary>Seen straight on and not turned, so that its pixels can meet the screen's.</summary>
    internal bool IsUpright(in Matrix4x4 place) => m_isUpright && place.M12 == 0 && place.M21 == 0;

    /// <summary>Moves a matrix by less than a pixel, so that a point of it falls on a pixel's corner.</summary>
    internal void Align(ref Matrix4x4 place, Vector2 point)
    {
        if (!IsUpright(place))
            return;
        var pixel = ToPixel(place, point);
        var shift = (Vector2.Round(pixel) - pixel) / m_pixelsPerWorldUnit;
        place.M41 += shift.X;
        place.M42 += shift.Y;
    }

    /// <summary>The window's pixel under a point of an upright matrix.</summary>
    internal Vector2 ToPixel(in Matrix4x4 place, Vector2 point) =>
        new Vector2(place.M41 + point.X * place.M11, place.M42 + point.Y * place.M22) * m_pixelsPerWorldUnit + m_pixelOrigin;

    /// <summary>The window's pixel under a point of the world.</summary>
    private Vector2 ToPixel(Vector3 point)
    {
        if (m_isUpright)
            return new Vector2(point.X, point.Y) * m_pixelsPerWorldUnit + m_pixelOrigin;
        var seen = Vector4.Transform(point, m_projection);
        return (new Vector2(seen.X, seen.Y) / Math.Max(seen.W, 1e-6f) + Vector2.One) / 2 * m_window;
    }

    /// <summary>Nothing of a rectangle is in view, so that its picture needn't even be made.</summary>
    internal bool Misses(in Matrix4x4 place, Vector2 min, Vector2 size)
    {
        var x = new Vector3(place.M11, place.M12, place.M13) * size.X;
        var y = new Vector3(place.M21, place.M22, place.M23) * size.Y;
        var corner = Vector3.Transform(new Vector3(min, 0), place);
        return IsOutside(corner, corner + y, corner + x + y, corner + x);
    }

    /// <summary>An area of an image, in its units, over an area of the matrix's.</summary>
    internal void AddPart(
        AtlasImage image, Vector2 min, Vector2 max, Vector2 partMin, Vector2 partMax, in Matrix4x4 place, uint color)
    {
        if (image.Islands is not { } islands)
        {
            AddSolid(image, min, max, partMin, partMax, place, color);
            return;
        }

        var length = partMax - partMin;
        foreach (var (islandMin, islandMax) in islands)
        {
            Vector2 from = Vector2.Max(partMin, islandMin), to = Vector2.Min(partMax, islandMax);
            if (from.X >= to.X || from.Y >= to.Y)
                continue;
            var corner = Vector2.Lerp(min, max, (from - partMin) / length);
            AddSolid(image, corner, Vector2.Lerp(min, max, (to - partMin) / length), from, to, place, color);
        }
    }

    private void AddSolid(
        AtlasImage image, Vector2 min, Vector2 max, Vector2 partMin, Vector2 partMax, in Matrix4x4 place, uint color, bool isSeen = false)
    {
        var x = new Vector3(place.M11, place.M12, place.M13);
        var y = new Vector3(place.M21, place.M22, place.M23);
        // Each corner comes from its own numbers alone, so that shapes with a common side share it exactly.
        Vector3 left = place.Translation + x * min.X, right = place.Translation + x * max.X;
        Vector3 down = y * min.Y, up = y * max.Y;
        if (!isSeen && IsOutside(left + down, left + up, right + up, right + down))
            return;
        if (image.IsOpaque && color >> 24 == 255)
            AddCover(image, min, max, partMin, partMax, place);
        Vector2 from = image.At(partMin), to = image.At(partMax);
        var quad = NextQuad(image.Page);
        Set(ref quad[0], left + down, color, from);
        Set(ref quad[1], left + up, color, new Vector2(from.X, to.Y));
        Set(ref quad[2], right + up, color, to);
        Set(ref quad[3], right + down, color, new Vector2(to.X, from.Y));
    }

    /// <summary>Four free points of the matrix's own units, with their places in the image.</summary>
    internal void AddFree(
        AtlasImage image, ReadOnlySpan<Vector2> points, ReadOnlySpan<Vector2> parts, in Matrix4x4 place, ReadOnlySpan<uint> colors)
    {
        var quad = NextQuad(image.Page);
        for (int i = 0; i < 4; i++)
            Set(ref quad[i], Vector3.Transform(new Vector3(points[i], 0), place), colors[i], image.At(parts[i]));
    }

    private void AddCover(AtlasImage image, Vector2 min, Vector2 max, Vector2 partMin, Vector2 partMax, in Matrix4x4 place)
    {
        var air = new Vector2(Islands.Air / image.Scale);
        var stretch = (max - min) / (partMax - partMin);
        min += Vector2.Max(image.Min + air - partMin, Vector2.Zero) * stretch;
        max -= Vector2.Max(partMax - image.Max + air, Vector2.Zero) * stretch;
        AddCover(min, max, place);
    }

    /// <summary>Nothing that was drawn before is seen in this area.</summary>
    internal void AddCover(Vector2 min, Vector2 max, in Matrix4x4 place)
    {
        if (m_opacity < 1)
            return;
        var quad = NextQuad(AtlasImage.CoverPage);
        Set(ref quad[0], Vector3.Transform(new Vector3(min, 0), place), uint.MaxValue, default);
        Set(ref quad[1], Vector3.Transform(new Vector3(min.X, max.Y, 0), place), uint.MaxValue, default);
        Set(ref quad[2], Vector3.Transform(new Vector3(max, 0), place), uint.MaxValue, default);
        Set(ref quad[3], Vector3.Transform(new Vector3(max.X, min.Y, 0), place), uint.MaxValue, default);
    }

    /// <summary>Where white is found in every shared texture.</summary>
    internal Vector2 White => Images?.Find(Pictures.Blank, 1, false, true).Origin ?? default;

    private bool IsOutside(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        if (!m_isUpright)
            return (Missed(a) & Missed(b) & Missed(c) & Missed(d)) != 0;
        Vector3 low = Vector3.Min(Vector3.Min(a, b), Vector3.Min(c, d)), high = Vector3.Max(Vector3.Max(a, b), Vector3.Max(c, d));
        return high.X < m_visibleMin.X || low.X > m_visibleMax.X || high.Y < m_visibleMin.Y || low.Y > m_visibleMax.Y;
    }

    /// <summary>One bit for each side of the view that a point lies beyond.</summary>
    private int Missed(Vector3 point)
    {
        var seen = Vector4.Transform(point, m_projection);
        return (seen.X < -seen.W ? 1 : 0) | (seen.X > seen.W ? 2 : 0) | (seen.Y < -seen.W ? 4 : 0) | (seen.Y > seen.W ? 8 : 0)
            | (seen.W <= 0 ? 16 : 0);
    }

    private Span<Vertex> NextQuad(ushort page)
    {
        if (m_quadCount == m_pages.Length)
        {
            Array.Resize(ref m_pages, m_pages.Length * 2);
            Array.Resize(ref m_isStill, m_isStill.Length * 2);
            Array.Resize(ref m_vertices, m_vertices.Length * 2);
        }

        m_pages[m_quadCount] = page;
        return m_vertices.AsSpan(m_quadCount++ * 4, 4);
    }

    private static void Set(ref Vertex vertex, Vector3 position, uint color, Vector2 texture)
    {
        vertex.Position = position;
        vertex.Color = color;
        vertex.Texture = texture;
    }
}
