using System.Numerics;

namespace Plumora.Board;

/// <summary>
/// Where pieces of a colour lie so close together that they match, or would after one move: three in a row or four in a
/// square. Whether they lie on the same layer, rest and aren't dry is for the match logic to see; it needn't look elsewhere.
/// </summary>
internal sealed class MatchSurvey
{
    // Empty cells around the board spare the search every look at its edges.
    private const int Margin = 2;
    private const uint MatchesHere = 1 << 4;

    private readonly int m_stride;
    private readonly int m_end;

    // A bit for each colour that lies in a cell. Several cells, and all colours in them, are compared at once.
    private readonly uint[] m_colours;

    // For each cell the directions from which a piece could come and match, as in DirFlags, and whether one matches already.
    private readonly uint[] m_chances;
    private bool m_isUpToDate;
    private bool m_hasMatch;

    public MatchSurvey(int width, int height)
    {
        m_stride = width + 2 * Margin;
        m_end = (height + Margin) * m_stride;
        // The last look at several cells reaches beyond them.
        m_colours = new uint[m_end + Margin * m_stride + Vector<uint>.Count];
        m_chances = new uint[m_colours.Length];
    }

    /// <summary>Whether there is any cell for which <see cref="MayMatch"/> holds.</summary>
    public bool MayHoldMatch
    {
        get
        {
            FindChances();
            return m_hasMatch;
        }
    }

    public void Update(int x, int y, uint colours)
    {
        m_colours[GetIndex(x, y)] = colours;
        m_isUpToDate = false;
    }

    public bool MayMatch(int x, int y) => (GetChances(x, y) & MatchesHere) != 0;

    /// <summary>The same for the piece of a neighbour, once it has changed places with what lies in the cell.</summary>
    public bool MayMatchComingFrom(int direction, int x, int y) => (GetChances(x, y) & direction) != 0;

    private uint GetChances(int x, int y)
    {
        FindChances();
        return m_chances[GetIndex(x, y)];
    }

    private void FindChances()
    {
        if (m_isUpToDate)
        {
            return;
        }

        m_isUpToDate = true;
        var all = Vector<uint>.Zero;
        for (int i = Margin * m_stride; i < m_end; i += Vector<uint>.Count)
        {
            var chances = FindChances(i);
            chances.CopyTo(m_chances, i);
            all |= chances;
        }

        m_hasMatch = Vector.BitwiseAnd(all, new Vector<uint>(MatchesHere)) != Vector<uint>.Zero;
    }

    private Vector<uint> FindChances(int index)
    {
        int above = index + m_stride;
        int below = index - m_stride;
        var left = GetColours(index - 1);
        var right = GetColours(index + 1);
        var up = GetColours(above);
        var down = GetColours(below);

        // The colours of which two lie on one side, on both sides, or three around a corner.
        var onLeft = left & GetColours(index - 2);
        var onRight = right & GetColours(index + 2);
        var onTop = up & GetColours(above + m_stride);
        var atBottom = down & GetColours(below - m_stride);
        var across = left & right;
        var upright = up & down;
        var leftUp = left & up & GetColours(above - 1);
        var rightUp = right & up & GetColours(above + 1);
        var leftDown = left & down & GetColours(below - 1);
        var rightDown = right & down & GetColours(below + 1);

        // A neighbour that moves here leaves its place, so only what lies elsewhere counts.
        var forRight = onLeft | onTop | atBottom | upright | leftUp | leftDown;
        var forLeft = onRight | onTop | atBottom | upright | rightUp | rightDown;
        var forUp = onLeft | onRight | atBottom | across | leftDown | rightDown;
        var forDown = onLeft | onRight | onTop | across | leftUp | rightUp;
        return Mark(right & forRight, DirFlags.Right) | Mark(up & forUp, DirFlags.Up)
            | Mark(left & forLeft, DirFlags.Left) | Mark(down & forDown, DirFlags.Down)
            | Mark(GetColours(index) & (forRight | forLeft | across), MatchesHere);
    }

    private static Vector<uint> Mark(Vector<uint> colours, uint chance) =>
        Vector.AndNot(new Vector<uint>(chance), Vector.Equals(colours, Vector<uint>.Zero));

    private Vector<uint> GetColours(int index) => new(m_colours, index);

    private int GetIndex(int x, int y) => x + Margin + (y + Margin) * m_stride;
}
