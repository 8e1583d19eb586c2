namespace Plumora.Board;

/// <summary>
/// What every settle step asks of the whole board, kept up to date by the cells as pieces come and go. Most steps find
/// a board that is full and matches nowhere; here they learn it without looking at a single piece.
/// </summary>
internal sealed class GridSurvey
{
    // A row of cells in each number, the lowest after one that stands for the rim below the board.
    private readonly ulong[] m_openCells;
    private readonly ulong[] m_quietCells;

    public GridSurvey(int width, int height)
    {
        m_openCells = new ulong[height + 1];
        m_quietCells = new ulong[height + 1];
        Matches = new MatchSurvey(width, height);
    }

    public MatchSurvey Matches { get; }

    /// <summary>Cells that a piece of the bottom layer may enter, to stay or to fall through. Where there is none, nothing falls.</summary>
    public int OpenCount { get; private set; }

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
        Matches.Update(tile.X, tile.Y, tile.GetColours());
    }

    public bool IsOpen(int x, int y) => (m_openCells[y + 1] >> x & 1) != 0;

    /// <summary>Whether any of the three cells below is open, straight or aside.</summary>
    public bool IsOpenBelow(int x, int y) => (GetOpenBelow(y) >> x & 1) != 0;

    /// <summary>Remembers that the piece of a cell lies still, until it leaves, gets company or changes.</summary>
    public void SetQuiet(int x, int y) => m_quietCells[y + 1] |= 1UL << x;

    public void ForgetQuiet(int x, int y) => m_quietCells[y + 1] &= ~(1UL << x);

    /// <summary>A bit for each cell of a row whose piece lies still and has nothing open below it.</summary>
    public ulong GetHeldCells(int y) => m_quietCells[y + 1] & ~GetOpenBelow(y);

    private ulong GetOpenBelow(int y)
    {
        ulong cells = m_openCells[y];
        return cells | cells << 1 | cells >> 1;
    }
}
