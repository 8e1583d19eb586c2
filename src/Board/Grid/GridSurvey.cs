using System.Numerics;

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

    // A row of cells in each number, the lowest after one that stands for the rim below the board.
    private readonly ulong[] m_openCells;
    private readonly ulong[] m_quietCells;

    // A bit for each colour, so that one look compares all of them: those that lie in a cell, and those that would make a
    // match there since their like lie around it.
    private readonly uint[] m_colours;
    private readonly uint[] m_wantedColours;
    private bool m_mayHoldMatch;
    private bool m_areWantedColoursKnown;

    public GridSurvey(int width, int height)
    {
        m_stride = width + 2 * Margin;
        m_openCells = new ulong[height + 1];
        m_quietCells = new ulong[height + 1];
        // The last look at several cells at once reaches beyond them.
        m_colours = new uint[m_stride * (height + 2 * Margin) + Vector<uint>.Count];
        m_wantedColours = new uint[m_colours.Length];
    }

    /// <summary>Cells that a piece of the bottom layer may enter, to stay or to fall through. Where there is none, nothing falls.</summary>
    public int OpenCount { get; private set; }

    /// <summary>Whether there is any cell for which <see cref="MayMatch"/> holds.</summary>
    public bool MayHoldMatch
    {
        get
        {
            FindWantedColours();
            return m_mayHoldMatch;
        }
    }

    /// <summary>Some cell is or was water.</summary>
    public bool HasWater { get; private set; }

    /// <summary>Some cell is or was a spawner.</summary>
    public bool HasSpawner { get; private set; }

    public void Update(GridTile tile)
    {
        bool isOpen = tile.TileObjectCount == 0 && tile.IsActive && !GridTile.IsSpawner(tile.TileType);
        ulong cell = 1UL << tile.X;
        if (isOpen != IsOpen(tile.X, tile.Y))
        {
            m_openCells[tile.Y + 1] ^= cell;
            OpenCount += isOpen ? 1 : -1;
        }

        m_quietCells[tile.Y + 1] &= ~cell;
        HasWater |= GridTile.IsWaterOrWaterVortex(tile.TileType);
        HasSpawner |= GridTile.IsSpawner(tile.TileType);
        m_colours[GetIndex(tile.X, tile.Y)] = tile.GetColours();
        m_areWantedColoursKnown = false;
    }

    public bool IsOpen(int x, int y) => (m_openCells[y + 1] >> x & 1) != 0;

    /// <summary>Whether any of the three cells below is open, straight or aside.</summary>
    public bool IsOpenBelow(int x, int y) => (GetOpenBelow(y) >> x & 1) != 0;

    /// <summary>Remembers that the piece of a cell lies still, until it leaves, gets company or changes.</summary>
    public void SetQuiet(int x, int y) => m_quietCells[y + 1] |= 1UL << x;

    public void ForgetQuiet(int x, int y) => m_quietCells[y + 1] &= ~(1UL << x);

    /// <summary>A bit for each cell of a row whose piece lies still and has nothing open below it.</summary>
    public ulong GetHeldCells(int y) => m_quietCells[y + 1] & ~GetOpenBelow(y);

    /// <summary>
    /// False where no match can be: that takes three of a colour in a row or four in a square. Whether the pieces lie on
    /// the same layer, rest and aren't dry is for the match logic to see.
    /// </summary>
    public bool MayMatch(int x, int y)
    {
        FindWantedColours();
        int index = GetIndex(x, y);
        return (m_colours[index] & m_wantedColours[index]) != 0;
    }

    /// <summary>The same for a cell once its pieces have changed places with those of a neighbour.</summary>
    public bool MayMatchAfterSwitch(int x, int y, int neighbourX, int neighbourY)
    {
        FindWantedColours();
        int index = GetIndex(x, y);
        int neighbour = GetIndex(neighbourX, neighbourY);
        uint[] colours = m_colours;
        if ((colours[neighbour] & m_wantedColours[index]) == 0)
        {
            return false;
        }

        // The neighbour's own piece may be one of those that want its like.
        (colours[index], colours[neighbour]) = (colours[neighbour], colours[index]);
        bool mayMatch = (colours[index] & GetWantedColours(index)[0]) != 0;
        (colours[index], colours[neighbour]) = (colours[neighbour], colours[index]);
        return mayMatch;
    }

    private void FindWantedColours()
    {
        if (m_areWantedColoursKnown)
        {
            return;
        }

        m_areWantedColoursKnown = true;
        var matching = Vector<uint>.Zero;
        int end = (m_openCells.Length - 1 + Margin) * m_stride;
        for (int i = Margin * m_stride; i < end; i += Vector<uint>.Count)
        {
            var wanted = GetWantedColours(i);
            wanted.CopyTo(m_wantedColours, i);
            matching |= wanted & GetColours(i);
        }

        m_mayHoldMatch = matching != Vector<uint>.Zero;
    }

    /// <summary>For a cell and those on its right, as many as are looked at together.</summary>
    private Vector<uint> GetWantedColours(int index)
    {
        int above = index + m_stride;
        int below = index - m_stride;
        var left = GetColours(index - 1);
        var right = GetColours(index + 1);
        var up = GetColours(above);
        var down = GetColours(below);
        var lines = (left & (right | GetColours(index - 2))) | (right & GetColours(index + 2))
            | (up & (down | GetColours(above + m_stride))) | (down & GetColours(below - m_stride));
        var squares = (up & ((left & GetColours(above - 1)) | (right & GetColours(above + 1))))
            | (down & ((left & GetColours(below - 1)) | (right & GetColours(below + 1))));
        return lines | squares;
    }

    private Vector<uint> GetColours(int index) => new(m_colours, index);

    private ulong GetOpenBelow(int y)
    {
        ulong cells = m_openCells[y];
        return cells | cells << 1 | cells >> 1;
    }

    private int GetIndex(int x, int y) => x + Margin + (y + Margin) * m_stride;
}
