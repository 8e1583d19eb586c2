namespace Plumora.Board;

/// <summary>
/// What every settle step asks of the whole board, kept up to date by the cells as pieces come and go. Most steps find
/// a board that is full and matches nowhere; here they learn it without looking at a single piece.
/// </summary>
internal sealed class GridSurvey
{
    // A row of cells in each number, the lowest after one that stands for the rim below the board.
    private readonly ulong[] m_openCells;
    private readonly ulong[] m_filledCells;
    private readonly ulong[] m_quietCells;

    public GridSurvey(int width, int height)
    {
        m_openCells = new ulong[height + 1];
        m_filledCells = new ulong[height + 1];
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
        OpenCount += (isOpen ? 1 : 0) - (IsOpen(tile.X, tile.Y) ? 1 : 0);
        Mark(m_openCells, tile, isOpen);
        Mark(m_filledCells, tile, tile.GetTopTileObject() != null);
        Mark(m_quietCells, tile, false);
        HasWater |= GridTile.IsWaterOrWaterVortex(tile.TileType);
        HasSpawner |= GridTile.IsSpawner(tile.TileType);
        Matches.Update(tile.X, tile.Y, tile.GetColours());
    }

    public bool IsOpen(int x, int y) => (m_openCells[y + 1] >> x & 1) != 0;

    /// <summary>Whether any of the three cells below is open, straight or aside.</summary>
    public bool IsOpenBelow(int x, int y) => (GetOpenBelow(y) >> x & 1) != 0;

    /// <summary>
    /// Remembers that the piece of a cell lies still and will fall when it can. Any change of the cell's stack ends that;
    /// of other changes the survey must be told.
    /// </summary>
    public void SetQuiet(GridTile tile, bool isQuiet) => Mark(m_quietCells, tile, isQuiet);

    /// <summary>A bit for each cell of a row in which some piece lies.</summary>
    public ulong GetFilledCells(int y) => m_filledCells[y + 1];

    /// <summary>A bit for each cell of a row whose piece lies still and has nothing open below it.</summary>
    public ulong GetHeldCells(int y) => m_quietCells[y + 1] & ~GetOpenBelow(y);

    private static void Mark(ulong[] rows, GridTile tile, bool isMarked)
    {
        ulong cell = 1UL << tile.X;
        ref ulong row = ref rows[tile.Y + 1];
        row = isMarked ? row | cell : row & ~cell;
    }

    private ulong GetOpenBelow(int y)
    {
        ulong cells = m_openCells[y];
        return cells | cells << 1 | cells >> 1;
    }
}
