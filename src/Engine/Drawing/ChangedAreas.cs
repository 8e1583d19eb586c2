using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Finds where a frame differs from the one before. The window is cut into squares; each keeps a sum over all shapes that are seen
/// in it, in their order.
/// </summary>
public sealed class ChangedAreas
{
    private const int SmallestSide = 24;
    private const int MostSquares = 1100;

    // Rounding errors shall not count as moves.
    private const float StepsPerPixel = 32;
    private const float StepsPerTexture = 1 << 13;

    // Each area costs calls of its own, about as much as painting so many squares.
    private const int SquaresPerArea = 3;

    private readonly List<Squares> m_areas = [];
    private ulong[] m_sums = [];
    private ulong[] m_before = [];
    private Squares[] m_places = [];
    private Vector2[] m_corners = [];
    private ulong[] m_shapes = [];

    // For each shape a bit for each square in which it is seen, and for each square 8 by 8 bits for what something covers.
    private ulong[] m_seen = [];
    private ulong[] m_covered = [];
    private int m_words;
    private int m_width;
    private int m_height;
    private int m_columns;
    private int m_rows;
    private int m_side;

    /// <summary>What differs, as pixels of the window. No two areas have anything in common.</summary>
    public IEnumerable<ClipArea> Areas => m_areas.Select(ToPixels);

    internal int AreaCount => m_areas.Count;
    internal int SquareCount => m_sums.Length;
    internal Vector2 WindowSize => new(m_width, m_height);

    /// <summary>
    /// Answers how much of the window has changed, from 0 to 1. The versions tell textures apart that hold something else than
    /// before in the same place.
    /// </summary>
    public float Find(DrawList list, int width, int height, Func<ushort, int>? versionOf = null)
    {
        Fit(width, height);
        (m_sums, m_before) = (m_before, m_sums);
        Array.Clear(m_sums);
        Array.Clear(m_covered);
        if (m_places.Length < list.IndexedQuads)
        {
            m_places = new Squares[list.IndexedQuads * 2];
            m_corners = new Vector2[list.IndexedQuads * 8];
            m_shapes = new ulong[list.IndexedQuads * 2];
        }

        if (m_seen.Length < list.IndexedQuads * m_words)
            m_seen = new ulong[list.IndexedQuads * m_words * 2];
        // From the front, so that what is covered is known before what lies behind.
        for (int pass = list.Passes.Count - 1; pass >= 0; pass--)
        {
            var (camera, projection, first, count) = list.Passes[pass];
            for (int i = first + count - 1; i >= first && camera.Target == null; i--)
                Add(list, projection, list.Batches[i], versionOf?.Invoke(list.Batches[i].Page) ?? 0);
        }

        FindAreas();
        int changed = 0;
        foreach (var area in m_areas)
            changed += area.Count;
        return Math.Min(1, (float)changed / m_sums.Length);
    }

    /// <summary>Makes the whole window one changed area.</summary>
    internal void TakeAll()
    {
        m_areas.Clear();
        m_areas.Add(new Squares(0, m_columns, 0, m_rows));
    }

    internal ClipArea Area(int area) => ToPixels(m_areas[area]);

    /// <summary>The window's pixels under the corners of a shape, in the order of its vertices.</summary>
    internal ReadOnlySpan<Vector2> Corners(int quad) => m_corners.AsSpan(quad * 4, 4);

    internal bool IsCovered(int area)
    {
        var (left, right, low, high) = m_areas[area];
        for (int row = low; row < high; row++)
        {
            if (m_covered.AsSpan(row * m_columns + left, right - left).ContainsAnyExcept(ulong.MaxValue))
                return false;
        }

        return true;
    }

    internal bool IsSeen(int quad, int area)
    {
        var common = m_places[quad].Within(m_areas[area]);
        for (int row = common.Low; row < common.High; row++)
        {
            for (int at = row * m_columns + common.Left; at < row * m_columns + common.Right; at++)
            {
                if ((m_seen[quad * m_words + at / 64] >> at % 64 & 1) != 0)
                    return true;
            }
        }

        return false;
    }

    internal int RowCount(int area) => m_areas[area].High - m_areas[area].Low;

    /// <summary>The squares in a row of an area.</summary>
    internal Range Row(int area, int row)
    {
        int first = (m_areas[area].Low + row) * m_columns;
        return (first + m_areas[area].Left)..(first + m_areas[area].Right);
    }

    /// <summary>
    /// Adds a shape to the sums of all squares of an area that it reaches, and answers how many these are. It is painted in all of them, also
    /// where something covers it that may be gone in the next frame.
    /// </summary>
    internal int AddTo(ulong[] sums, int quad, int area)
    {
        var common = m_places[quad].Within(m_areas[area]);
        for (int row = common.Low; row < common.High; row++)
        {
            for (int at = row * m_columns + common.Left; at < row * m_columns + common.Right; at++)
                sums[at] = Checksum.Mix(sums[at], m_shapes[quad]);
        }

        return common.IsEmpty ? 0 : common.Count;
    }

    private ClipArea ToPixels(Squares area) => new(new Vector2(area.Left, area.Low) * m_side, new Vector2(area.Right, area.High) * m_side);

    private void Fit(int width, int height)
    {
        if (width == m_width && height == m_height)
            return;
        (m_width, m_height) = (width, height);
        m_side = Math.Max(SmallestSide, (int)MathF.Ceiling(MathF.Sqrt((float)width * height / MostSquares) / 8) * 8);
        m_columns = (width + m_side - 1) / m_side;
        m_rows = (height + m_side - 1) / m_side;
        m_sums = new ulong[m_columns * m_rows];
        m_before = new ulong[m_columns * m_rows];
        // Nothing is like before in a new window.
        Array.Fill(m_sums, ulong.MaxValue);
        m_covered = new ulong[m_columns * m_rows];
        m_words = (m_columns * m_rows + 63) / 64;
    }

    private void Add(DrawList list, in Matrix4x4 projection, in DrawBatch batch, int version)
    {
        var clip = list.Clips[batch.Clip];
        ulong common = Checksum.Mix(Checksum.Mix((ulong)version << 17 | (ulong)batch.Page << 1 | (batch.Cuts ? 1ul : 0), Pack(clip.Min)), Pack(clip.Max));
        Vector2 half = new Vector2(m_width, m_height) / 2, end = new(m_width, m_height);
        for (int quad = batch.FirstQuad + batch.QuadCount - 1; quad >= batch.FirstQuad; quad--)
        {
            m_places[quad] = default;
            var vertices = list.VertexArray.AsSpan(list.Indices[quad * 6], 4);
            Vector2 low = new(float.MaxValue), high = new(float.MinValue);
            ulong sum = common;
            for (int i = 0; i < vertices.Length; i++)
            {
                ref readonly var vertex = ref vertices[i];
                var seen = Vector4.Transform(vertex.Position, projection);
                var pixel = (new Vector2(seen.X, seen.Y) / seen.W + Vector2.One) * half;
                m_corners[quad * 4 + i] = seen.W > 0 ? pixel : new Vector2(float.NaN);
                sum = Checksum.Mix(Checksum.Mix(Checksum.Mix(sum, Pack(pixel * StepsPerPixel)), Pack(vertex.Texture * StepsPerTexture)), vertex.Color);
                // What reaches behind the eye could be anywhere.
                low = seen.W > 0 ? Vector2.Min(low, pixel) : Vector2.Zero;
                high = seen.W > 0 ? Vector2.Max(high, pixel) : end;
            }

            bool covers = batch.Page == AtlasImage.CoverPage;
            if (covers)
                (low, high) = Inside(Corners(quad));
            low = Vector2.Max(Vector2.Max(low, clip.Min), Vector2.Zero);
            high = Vector2.Min(Vector2.Min(high, clip.Max), end);
            if (!(low.X < high.X && low.Y < high.Y))
                continue;
            if (covers)
                Cover(low, high);
            else
                Show(quad, Vector2.Max(low - Vector2.One, Vector2.Zero), Vector2.Min(high + Vector2.One, end), sum);
        }
    }

    /// <summary>An upright rectangle that a shape fills; none when it's turned too far, or reaches behind the eye.</summary>
    private static (Vector2 Low, Vector2 High) Inside(ReadOnlySpan<Vector2> corners)
    {
        Vector2 one = corners[0], above = corners[1], other = corners[2], beside = corners[3];
        if (one.X > beside.X)
            (one, above, other, beside) = (beside, other, above, one);
        if (one.Y > above.Y)
            (one, above, other, beside) = (above, one, beside, other);
        return (new Vector2(Math.Max(one.X, above.X), Math.Max(one.Y, beside.Y)), new Vector2(Math.Min(other.X, beside.X), Math.Min(other.Y, above.Y)));
    }

    /// <summary>Counts a shape in every square in which it isn't wholly covered.</summary>
    private void Show(int quad, Vector2 low, Vector2 high, ulong sum)
    {
        var place = Around(low, high);
        m_places[quad] = place;
        m_shapes[quad] = sum;
        var seen = m_seen.AsSpan(quad * m_words, m_words);
        seen.Clear();
        for (int row = place.Low; row < place.High; row++)
        {
            for (int column = place.Left; column < place.Right; column++)
            {
                int at = row * m_columns + column;
                if (m_covered[at] != 0 && (Bits(low, high, column, row, isWhole: false) & ~m_covered[at]) == 0)
                    continue;
                m_sums[at] = Checksum.Mix(m_sums[at], sum);
                seen[at / 64] |= 1ul << at % 64;
            }
        }
    }

    private void Cover(Vector2 low, Vector2 high)
    {
        var place = Around(low, high);
        // The last squares may reach beyond the window.
        high.X = high.X >= m_width ? m_columns * m_side : high.X;
        high.Y = high.Y >= m_height ? m_rows * m_side : high.Y;
        for (int row = place.Low; row < place.High; row++)
        {
            for (int column = place.Left; column < place.Right; column++)
                m_covered[row * m_columns + column] |= Bits(low, high, column, row, isWhole: true);
        }
    }

    private Squares Around(Vector2 low, Vector2 high) => new(
        (int)low.X / m_side, Math.Min(((int)MathF.Ceiling(high.X) + m_side - 1) / m_side, m_columns),
        (int)low.Y / m_side, Math.Min(((int)MathF.Ceiling(high.Y) + m_side - 1) / m_side, m_rows));

    /// <summary>The 8 by 8 parts of a square that lie in an area: wholly, or at all.</summary>
    private ulong Bits(Vector2 low, Vector2 high, int column, int row, bool isWhole)
    {
        var corner = new Vector2(column, row) * m_side;
        low = (low - corner) * 8 / m_side;
        high = (high - corner) * 8 / m_side;
        uint across = Range(low.X, high.X, isWhole), up = Range(low.Y, high.Y, isWhole);
        ulong bits = 0;
        for (int i = 0; i < 8; i++)
            bits |= (up >> i & 1) != 0 ? (ulong)across << i * 8 : 0;
        return bits;
    }

    private static uint Range(float low, float high, bool isWhole)
    {
        int from = Math.Clamp((int)(isWhole ? MathF.Ceiling(low) : MathF.Floor(low)), 0, 8);
        int to = Math.Clamp((int)(isWhole ? MathF.Floor(high) : MathF.Ceiling(high)), 0, 8);
        return to > from ? (1u << to) - (1u << from) : 0;
    }

    private static ulong Pack(Vector2 value) => (uint)(int)MathF.Floor(value.X) | (ulong)(uint)(int)MathF.Floor(value.Y) << 32;

    private void FindAreas()
    {
        m_areas.Clear();
        for (int row = 0; row < m_rows; row++)
        {
            for (int left = 0; left < m_columns; left++)
            {
                if (!IsChanged(row, left))
                    continue;
                int right = left + 1;
                while (right < m_columns && IsChanged(row, right))
                    right++;
                m_areas.Add(new Squares(left, right, row, row + 1));
                left = right;
            }
        }

        // Neighbours are drawn together as long as little is drawn in vain, and what overlaps always.
        for (int i = 0; i < m_areas.Count; i++)
        {
            for (int j = m_areas.Count - 1; j > i; j--)
            {
                var both = m_areas[i].With(m_areas[j]);
                if (both.Count > m_areas[i].Count + m_areas[j].Count + SquaresPerArea && m_areas[i].Within(m_areas[j]).IsEmpty)
                    continue;
                m_areas[i] = both;
                m_areas.RemoveAt(j);
                // It may have grown into an area that was done with.
                i = m_areas.FindIndex(area => !area.Within(both).IsEmpty);
                j = m_areas.Count;
            }
        }
    }

    private bool IsChanged(int row, int column) => m_sums[row * m_columns + column] != m_before[row * m_columns + column];

    /// <summary>A rectangle of squares; right and high are the first ones outside.</summary>
    private readonly record struct Squares(int Left, int Right, int Low, int High)
    {
        public int Count => (Right - Left) * (High - Low);
        public bool IsEmpty => Right <= Left || High <= Low;

        public Squares Within(Squares other) =>
            new(Math.Max(Left, other.Left), Math.Min(Right, other.Right), Math.Max(Low, other.Low), Math.Min(High, other.High));

        public Squares With(Squares other) =>
            new(Math.Min(Left, other.Left), Math.Max(Right, other.Right), Math.Min(Low, other.Low), Math.Max(High, other.High));
    }
}
