namespace Plumora.Board;

/// <summary>
/// What every settle step asks of the whole board, kept up to date by the cells as pieces come and go. Most steps find
/// a board that is full and matches nowhere; here they learn it without looking at a single piece.
/// </summary>
internal sealed class GridSurvey
{
    // Empty cells around the board spare the searches every look at its edges, also for a switch across them.
    private const int Margin = 3;

    private readonly int m_stride;
    private readonly uint[] m_colours;
    private readonly bool[] m_isOpen;
    private bool m_mayHoldMatch;
    private bool m_isMatchKnown;

    public GridSurvey(int width, int height)
    {
        m_stride = width + 2 * Margin;
        m_colours = new uint[m_stride * (height + 2 * Margin)];
        m_isOpen = new bool[m_colours.Length];
    }

    /// <summary>Cells that a piece of the bottom layer may enter, to stay or to fall through. Where there is none, nothing falls.</summary>
    public int OpenCount { get; private set; }

    /// <summary>Whether there is any cell for which <see cref="MayMatch"/> holds.</summary>
    public bool MayHoldMatch
    {
        get
        {
            if (!m_isMatchKnown)
            {
                m_mayHoldMatch = FindAlike();
                m_isMatchKnown = true;
            }

            return m_mayHoldMatch;
        }
    }

    /// <summary>Some cell is or was water.</summary>
    public bool HasWater { get; private set; }

    public void Update(GridTile tile)
    {
        int index = GetIndex(tile.X, tile.Y);
        bool isOpen = tile.TileObjectCount == 0 && tile.IsActive && !GridTile.IsSpawner(tile.TileType);
        if (isOpen != m_isOpen[index])
        {
            m_isOpen[index] = isOpen;
            OpenCount += isOpen ? 1 : -1;
        }

        HasWater |= GridTile.IsWaterOrWaterVortex(tile.TileType);
        m_colours[index] = tile.GetColours();
        m_isMatchKnown = false;
    }

    /// <summary>Whether any of the three cells below is open, straight or aside.</summary>
    public bool IsOpenBelow(int x, int y)
    {
        int below = GetIndex(x, y - 1);
        return m_isOpen[below] | m_isOpen[below - 1] | m_isOpen[below + 1];
    }

    /// <summary>
    /// False where no match can be: that takes three of a colour in a row or four in a square. Whether the pieces lie on
    /// the same layer, rest and aren't dry is for the match logic to see.
    /// </summary>
    public bool MayMatch(int x, int y) => MayMatch(GetIndex(x, y));

    /// <summary>The same for both cells once their pieces have changed places.</summary>
    public bool MayMatchAfterSwitch(int x1, int y1, int x2, int y2)
    {
        int first = GetIndex(x1, y1);
        int second = GetIndex(x2, y2);
        uint[] colours = m_colours;
        (colours[first], colours[second]) = (colours[second], colours[first]);
        bool mayMatch = MayMatch(first) || MayMatch(second);
        (colours[first], colours[second]) = (colours[second], colours[first]);
        return mayMatch;
    }

    private bool MayMatch(int index)
    {
        var above = m_colours.AsSpan(index + m_stride - 1, 3);
        var beside = m_colours.AsSpan(index - 2, 5);
        var below = m_colours.AsSpan(index - m_stride - 1, 3);
        uint left = beside[1];
        uint right = beside[3];
        uint up = above[1];
        uint down = below[1];
        uint lines = (left & (right | beside[0])) | (right & beside[4])
            | (up & (down | m_colours[index + 2 * m_stride])) | (down & m_colours[index - 2 * m_stride]);
        uint squares = (up & ((left & above[0]) | (right & above[2]))) | (down & ((left & below[0]) | (right & below[2])));
        return (beside[2] & (lines | squares)) != 0;
    }

    private bool FindAlike()
    {
        uint[] colours = m_colours;
        int stride = m_stride;
        int end = colours.Length - Margin * stride;
        for (int i = Margin * stride; i < end; i++)
        {
            uint right = colours[i] & colours[i + 1];
            uint up = colours[i] & colours[i + stride];
            if ((right & (colours[i + 2] | (up & colours[i + stride + 1]))) != 0 || (up & colours[i + 2 * stride]) != 0)
            {
                return true;
            }
        }

        return false;
    }

    private int GetIndex(int x, int y) => x + Margin + (y + Margin) * m_stride;
}
