using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// What has to be painted in the changed areas when there is no graphics card. The driver that stands in for one is fast with
/// upright rectangles, but paints them slowly near anything turned, or when one reaches far out of the window. So upright shapes
/// are cut to what is painted of them, and turned ones come in layers of their own.
/// </summary>
public sealed class PaintList
{
    // Even layers are upright, odd ones turned. The last one takes whatever is left.
    private const int LastLayer = 8;

    private const int CellSide = 8;

    private static readonly Part s_ground = new(-1, AtlasImage.GroundPage, false, default) { IsPlain = true };
    private static readonly Vertex s_plain = new() { Color = uint.MaxValue };

    private readonly List<PaintStep> m_steps = [];
    private Vertex[] m_vertices = new Vertex[4096];
    private int[] m_indices = new int[1024 * 6];
    private Part[] m_parts = new Part[1024];
    private ulong[] m_order = new ulong[1024];
    private int m_count;

    // For each cell of the window the layer that was painted there last.
    private byte[] m_layers = [];
    private int m_columns;
    private Vector2 m_window;
    private Ground? m_ground;

    internal IReadOnlyList<PaintStep> Steps => m_steps;
    internal Vertex[] Vertices => m_vertices;
    internal int[] Indices => m_indices;
    internal int QuadCount => m_count;

    /// <summary>What the shapes of each call are cut to, with their layer and colour.</summary>
    public IEnumerable<(int Layer, Color Color, ClipArea Area)> ReadShapes()
    {
        foreach (var step in m_steps)
        {
            for (int i = step.FirstQuad; i < step.FirstQuad + step.QuadCount; i++)
            {
                Vertex one = m_vertices[m_indices[i * 6]], other = m_vertices[m_indices[i * 6 + 2]];
                var min = new Vector2(one.Position.X + 1, one.Position.Y + 1) * m_window / 2;
                var max = new Vector2(other.Position.X + 1, other.Position.Y + 1) * m_window / 2;
                yield return (step.Layer, one.Shown, step.Part.Pass < 0 ? new ClipArea(min, max) : step.Part.Clip);
            }
        }
    }

    /// <summary>
    /// The background is painted first, wherever it is seen. With a ground, only what lies before it is painted, or only what is to
    /// become a part of it.
    /// </summary>
    public void Collect(DrawList list, ChangedAreas changes, Color background, Ground? ground = null)
    {
        m_ground = ground;
        Begin(changes.WindowSize);
        var paint = new Vertex { Color = background.ToPremultiplied(), Texture = list.White };
        for (int area = 0; area < changes.AreaCount; area++)
        {
            var place = Within(changes.Area(area), new ClipArea(default, m_window));
            if (ground?.IsShown(area) == true)
                AddUpright(s_ground with { Clip = place }, area, place, s_plain, place.Min / m_window, place.Max / m_window);
            if (changes.IsCovered(area) || ground?.Takes(area, -1, 0) == false)
                continue;
            AddUpright(new Part(-1, AtlasImage.AnyPage, false, place), area, place, paint, paint.Texture, paint.Texture);
        }

        for (int pass = 0; pass < list.Passes.Count; pass++)
        {
            var (camera, _, first, count) = list.Passes[pass];
            for (int i = first; i < first + count && camera.Target == null; i++)
                Collect(list, changes, pass, list.Batches[i]);
        }

        Order();
    }

    private static ClipArea Within(ClipArea area, ClipArea other) =>
        new(Vector2.Max(area.Min, other.Min), Vector2.Min(area.Max, other.Max));

    private static bool IsUpright(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vertex> vertices)
    {
        const float Straight = 0.01f;
        var (left, right) = (corners[0] - corners[1], corners[3] - corners[2]);
        var (low, high) = (corners[0] - corners[3], corners[1] - corners[2]);
        return MathF.Abs(left.X) < Straight && MathF.Abs(right.X) < Straight && MathF.Abs(low.Y) < Straight && MathF.Abs(high.Y) < Straight
            && vertices[0].Texture.X == vertices[1].Texture.X && vertices[2].Texture.X == vertices[3].Texture.X
            && vertices[0].Texture.Y == vertices[3].Texture.Y && vertices[1].Texture.Y == vertices[2].Texture.Y
            && HasOneColor(vertices);
    }

    private static bool HasOneColor(ReadOnlySpan<Vertex> vertices) =>
        vertices[0].Color == vertices[1].Color && vertices[0].Color == vertices[2].Color && vertices[0].Color == vertices[3].Color;

    private void Begin(Vector2 window)
    {
        m_window = window;
        m_columns = (int)window.X / CellSide + 1;
        int cells = m_columns * ((int)window.Y / CellSide + 1);
        if (m_layers.Length < cells)
            m_layers = new byte[cells];
        Array.Clear(m_layers);
        m_steps.Clear();
        m_count = 0;
    }

    private void Collect(DrawList list, ChangedAreas changes, int pass, in DrawBatch batch)
    {
        var clip = list.Clips[batch.Clip];
        clip = new ClipArea(Vector2.Round(Vector2.Max(clip.Min, default)), Vector2.Round(Vector2.Min(clip.Max, m_window)));
        for (int quad = batch.FirstQuad; quad < batch.FirstQuad + batch.QuadCount; quad++)
        {
            for (int area = 0; area < changes.AreaCount; area++)
            {
                if (!changes.IsSeen(quad, area) || m_ground?.Takes(area, pass, quad) == false)
                    continue;
                var part = new Part(pass, batch.Page, batch.Cuts, Within(changes.Area(area), clip));
                Add(part, area, changes.Corners(quad), list.VertexArray.AsSpan(list.Indices[quad * 6], 4));
            }
        }
    }

    private void Add(in Part part, int area, ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vertex> vertices)
    {
        Vector2 one = corners[0], other = corners[2];
        if (IsUpright(corners, vertices))
        {
            var place = Within(part.Clip, new ClipArea(Vector2.Min(one, other), Vector2.Max(one, other)));
            var perPixel = (vertices[2].Texture - vertices[0].Texture) / (other - one);
            Vector2 from = vertices[0].Texture + (place.Min - one) * perPixel, to = vertices[0].Texture + (place.Max - one) * perPixel;
            AddUpright(part with { Pass = -1, IsPlain = vertices[0].Color == uint.MaxValue }, area, place, vertices[0], from, to);
            return;
        }

        var min = Vector2.Min(Vector2.Min(one, other), Vector2.Min(corners[1], corners[3]));
        var max = Vector2.Max(Vector2.Max(one, other), Vector2.Max(corners[1], corners[3]));
        // What reaches behind the eye could be anywhere.
        bool isKnown = float.IsFinite(one.X + other.X + corners[1].X + corners[3].X);
        bool isPlain = vertices[0].Color == uint.MaxValue && HasOneColor(vertices);
        vertices.CopyTo(NextQuad(part with { IsPlain = isPlain }, area, isKnown ? Within(part.Clip, new ClipArea(min, max)) : part.Clip));
    }

    private void AddUpright(in Part part, int area, ClipArea place, in Vertex paint, Vector2 from, Vector2 to)
    {
        if (place.Min.X >= place.Max.X || place.Min.Y >= place.Max.Y)
            return;
        var quad = NextQuad(part with { Clip = new ClipArea(default, m_window) }, area, place);
        Vector2 min = place.Min * 2 / m_window - Vector2.One, max = place.Max * 2 / m_window - Vector2.One;
        quad[0] = paint with { Position = new Vector3(min, 0.5f), Texture = from };
        quad[1] = paint with { Position = new Vector3(min.X, max.Y, 0.5f), Texture = new Vector2(from.X, to.Y) };
        quad[2] = paint with { Position = new Vector3(max, 0.5f), Texture = to };
        quad[3] = paint with { Position = new Vector3(max.X, min.Y, 0.5f), Texture = new Vector2(to.X, from.Y) };
    }

    private Span<Vertex> NextQuad(in Part part, int area, ClipArea place)
    {
        if (m_count == m_parts.Length)
        {
            Array.Resize(ref m_parts, m_count * 2);
            Array.Resize(ref m_order, m_count * 2);
            Array.Resize(ref m_vertices, m_count * 8);
            Array.Resize(ref m_indices, m_count * 12);
        }

        int layer = FindLayer(place, isTurned: part.Pass >= 0);
        // Areas have nothing in common, so what needs its area's clip can come area by area.
        int group = part.Pass >= 0 || layer == LastLayer ? area + 1 : 0;
        m_order[m_count] = (ulong)layer << 48 | (ulong)group << 24 | (uint)m_count;
        m_parts[m_count] = part;
        return m_vertices.AsSpan(m_count++ * 4, 4);
    }

    /// <summary>The first layer of its kind that isn't below anything painted there before.</summary>
    private int FindLayer(ClipArea place, bool isTurned)
    {
        int left = (int)place.Min.X / CellSide, right = (int)MathF.Ceiling(place.Max.X / CellSide);
        int low = (int)place.Min.Y / CellSide, high = (int)MathF.Ceiling(place.Max.Y / CellSide);
        int layer = 0;
        for (int row = low; row < high; row++)
        {
            foreach (byte before in m_layers.AsSpan(row * m_columns + left, Math.Max(right - left, 0)))
                layer = Math.Max(layer, before);
        }

        layer = Math.Min(layer % 2 == (isTurned ? 1 : 0) ? layer : layer + 1, LastLayer);
        for (int row = low; row < high; row++)
            m_layers.AsSpan(row * m_columns + left, Math.Max(right - left, 0)).Fill((byte)layer);
        return layer;
    }

    private void Order()
    {
        var order = m_order.AsSpan(0, m_count);
        order.Sort();
        for (int i = 0; i < order.Length; i++)
        {
            int number = (int)(order[i] & 0xFFFFFF);
            DrawList.SetIndices(m_indices.AsSpan(i * 6, 6), number * 4);
            var part = m_parts[number];
            int layer = (int)(order[i] >> 48);
            if (m_steps.Count > 0 && m_steps[^1] is var last && last.Layer == layer && last.Part.CanJoin(part))
            {
                ushort page = last.Part.Page == AtlasImage.AnyPage ? part.Page : last.Part.Page;
                m_steps[^1] = last with { Part = part with { Page = page }, QuadCount = last.QuadCount + 1 };
                continue;
            }

            m_steps.Add(new PaintStep(layer, part, i, 1));
        }
    }
}

/// <summary>What a shape needs to be painted: pass -1 is the window itself, from -1 to 1.</summary>
internal readonly record struct Part(int Pass, ushort Page, bool Cuts, ClipArea Clip)
{
    /// <summary>Shown in its picture's own colours.</summary>
    public bool IsPlain { get; init; }

    public bool CanJoin(Part next) =>
        next.Pass == Pass && next.Cuts == Cuts && next.IsPlain == IsPlain && next.Clip == Clip && AtlasImage.CanShare(Page, next.Page);
}

/// <summary>One call. Each layer has to be finished before the next one begins.</summary>
internal readonly record struct PaintStep(int Layer, Part Part, int FirstQuad, int QuadCount);
