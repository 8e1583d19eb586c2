using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// What lies still at the bottom of the window, up to the first shape that moves. A copy of it is held, so that only the moving shape
/// and what lies before it have to be painted. For each square a sum tells which shapes the copy shows.
/// </summary>
public sealed class Ground
{
    private enum State
    {
        /// <summary>Everything is painted.</summary>
        Unknown,

        /// <summary>It was the same the last time, so it is painted first, and copied.</summary>
        New,
        Held,
    }

    private ulong[] m_held = [];
    private ulong[] m_before = [];
    private ulong[] m_sums = [];
    private Vector2 m_window;

    // For each area, where the first shape is found that is no part of its ground.
    private (State State, long End)[] m_areas = [];

    /// <summary>Whether there are areas to copy: all that lies in them has to be painted first.</summary>
    public bool HasNew { get; private set; }

    /// <summary>Set while only the new ground is painted, which is copied then.</summary>
    public bool IsPainting { get; set; }

    public void Find(DrawList list, ChangedAreas changes, Color background)
    {
        if (changes.WindowSize != m_window)
        {
            m_window = changes.WindowSize;
            m_held = new ulong[changes.SquareCount];
            m_before = new ulong[changes.SquareCount];
            m_sums = new ulong[changes.SquareCount];
        }

        if (m_areas.Length < changes.AreaCount)
            m_areas = new (State, long)[changes.AreaCount * 2];
        Span<int> shapes = stackalloc int[changes.AreaCount];
        for (int area = 0; area < changes.AreaCount; area++)
        {
            m_areas[area].End = long.MaxValue;
            // Where all is covered, there is nothing below.
            ulong start = changes.IsCovered(area) ? 1 : 1ul << 32 | background.ToPremultiplied();
            for (int row = 0; row < changes.RowCount(area); row++)
                m_sums.AsSpan(changes.Row(area, row)).Fill(start);
        }

        for (int pass = 0; pass < list.Passes.Count; pass++)
        {
            var (camera, _, first, count) = list.Passes[pass];
            for (int i = first; i < first + count && camera.Target == null; i++)
                Add(list, changes, pass, list.Batches[i], shapes);
        }

        HasNew = false;
        for (int area = 0; area < changes.AreaCount; area++)
        {
            m_areas[area].State = shapes[area] == 0 ? State.Unknown : Compare(changes, area);
            HasNew |= m_areas[area].State == State.New;
        }
    }

    /// <summary>What has to be copied once it is painted, as pixels of the window.</summary>
    public IEnumerable<ClipArea> NewAreas(ChangedAreas changes) =>
        changes.Areas.Where((_, area) => m_areas[area].State == State.New);

    internal bool IsShown(int area) => !IsPainting && m_areas[area].State == State.Held;

    /// <summary>Whether a shape has to be painted in an area now; pass -1 is the background.</summary>
    internal bool Takes(int area, int pass, int quad)
    {
        var (state, end) = m_areas[area];
        return state == State.Unknown ? !IsPainting : IsPainting ? state == State.New && Place(pass, quad) < end : Place(pass, quad) >= end;
    }

    private static long Place(int pass, int quad) => (long)pass << 32 | (uint)quad;

    private void Add(DrawList list, ChangedAreas changes, int pass, in DrawBatch batch, Span<int> shapes)
    {
        for (int quad = batch.FirstQuad; quad < batch.FirstQuad + batch.QuadCount; quad++)
        {
            for (int area = 0; area < changes.AreaCount; area++)
            {
                if (m_areas[area].End != long.MaxValue || !changes.IsSeen(quad, area))
                    continue;
                if (list.IsStill(quad))
                    shapes[area] += changes.AddTo(m_sums, quad, area);
                else
                    m_areas[area].End = Place(pass, quad);
            }
        }
    }

    private State Compare(ChangedAreas changes, int area)
    {
        bool isHeld = true, isSame = true;
        for (int row = 0; row < changes.RowCount(area); row++)
        {
            var squares = changes.Row(area, row);
            var sums = m_sums.AsSpan(squares);
            isHeld &= sums.SequenceEqual(m_held.AsSpan(squares));
            isSame &= sums.SequenceEqual(m_before.AsSpan(squares));
            sums.CopyTo(m_before.AsSpan(squares));
        }

        if (isHeld || !isSame)
            return isHeld ? State.Held : State.Unknown;
        for (int row = 0; row < changes.RowCount(area); row++)
            m_sums.AsSpan(changes.Row(area, row)).CopyTo(m_held.AsSpan(changes.Row(area, row)));
        return State.New;
    }
}
