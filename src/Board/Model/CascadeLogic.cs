/*
 * Moves pieces down, through portals or diagonally into closed columns, and then fills what is
 * free from spawners and from above the board. UpdateCascades is one step: it goes through the
 * rows from the bottom, so a lower piece frees its cell before the one above is asked, and feeds
 * only after that. GetFreeTileY decides for falling, sliding and feeding alike where a piece may
 * go. The flags per cell keep a piece that is already on its way from being moved again when a
 * portal makes it turn up later in the same step. The order of random draws is part of the result,
 * so reordering steps changes how a game plays out.
 */
namespace Plumora.Board;

/// <summary>
/// Makes the board fall and refill, one playable cell a step. A piece is registered in its new cell at once and travels
/// there in the next object pass, whatever the distance.
/// </summary>
public class CascadeLogic
{
    private readonly IGridFeeder m_gridFeeder;
    private readonly ITileObjectFactory m_tileObjectFactory;
    private readonly GameRandom m_random;

    // Cells handled in this step, and those of them whose piece was set moving.
    private bool[] m_updatedTiles = [];
    /// <summary>
    /// Both arrays are indexed by x + y * Width. The count below is of cells, so a moving piece of
    /// two by two adds 4.
    /// </summary>
    private bool[] m_cascadeUpdated = [];
    private int m_updateCount;

    public CascadeLogic(IGridFeeder gridFeeder, ITileObjectFactory tileObjectFactory, GameRandom random)
    {
        m_gridFeeder = gridFeeder;
        m_tileObjectFactory = tileObjectFactory;
        m_random = random;
    }

    /// <summary>Pieces fall towards row 0.</summary>
    public int CascadeDirection => -1;

    public bool CascadeAllHeights { get; set; }
    /// <summary>
    /// With direction -1 the start is 0 / 2 = 0 and the end is 2 / 2 * (Height - 1), the top row.
    /// UpdateCascades counts upwards between the two.
    /// </summary>
    public int GetCascadeStart(GameGrid grid) => (CascadeDirection + 1) / 2 * (grid.Height - 1);
    public int GetCascadeEnd(GameGrid grid) => (1 - CascadeDirection) / 2 * (grid.Height - 1);

    /// <summary>One step; true while some piece moves or was made.</summary>
    public bool UpdateCascades(GameGrid grid)
    {
        int size = grid.Width * grid.Height;
        // A board of another size needs new arrays; otherwise the old ones are cleared, because
        // the flags hold for one step only.
        if (m_updatedTiles.Length != size)
        {
            m_updatedTiles = new bool[size];
            m_cascadeUpdated = new bool[size];
        }
        else
        {
            Array.Clear(m_updatedTiles);
            Array.Clear(m_cascadeUpdated);
        }

        m_updateCount = 0;
        // What leaves a portal may free the cells that were handled before it, so the pass repeats.
        int passes = grid.HasPortalOnMap ? CountPortalEnds(grid) + 1 : 1;
        bool isActive = false;
        for (int pass = 0; pass < passes; pass++)
        {
            int countBefore = m_updateCount;
            for (int y = GetCascadeStart(grid); y <= GetCascadeEnd(grid); y++)
            {
                isActive |= UpdateCascedesHorizontalLine(grid, y, grid.HasPortalOnMap);
            }

            // A pass that set nothing new moving has freed no cells, so another one would find the
            // same board.
            if (m_updateCount == countBefore)
            {
                break;
            }
        }

        // FeedTiles stands on the left because || would skip it once a piece is moving.
        return FeedTiles(grid) || isActive;
    }

    public virtual bool UpdateCascedesHorizontalLine(GameGrid grid, int y, bool checkPortal)
    {
        bool isActive = false;
        for (int x = 0; x < grid.Width; x++)
        {
            // The operator |= always runs its right side, so a moving piece doesn't keep the rest
            // of the row from being handled.
            isActive |= UpdateTileCascade(grid, x, y, checkPortal);
        }

        return isActive;
    }

    public bool UpdateTileCascade(GameGrid grid, int x, int y, bool checkPortal)
    {
        TileObject? tileObject = grid.GetTopTileObject(x, y);
        // Only the top piece of a cell can fall, and above layer 0 only with CascadeAllHeights.
        if (tileObject is not { CanCascade: true } || (tileObject.Z != 0 && !CascadeAllHeights))
        {
            return false;
        }

        int index = x + y * grid.Width;
        // The piece was already set moving in this step. Resting pieces aren't stopped here, so a
        // later pass can try them again.
        if (m_updatedTiles[index] && m_cascadeUpdated[index])
        {
            return !tileObject.IsResting;
        }

        // A large piece moves as a whole, by its own cell, whichever of its cells is met.
        int ownX = tileObject.TileX;
        int ownY = tileObject.TileY;
        // The portal comes first, then the fall straight down. Y is where the piece is and TileY
        // the cell it is registered in: with Y 5 and TileY 4 the search starts at row 4, meets the
        // piece itself and fails, so it gets no further cell before it arrives.
        if (!(checkPortal && TryFallThroughPortal(grid, tileObject)) && !TryFall(grid, tileObject, ownX, tileObject.Y - 1))
        {
            // Still above its cell: it keeps its falling speed and must neither slide nor stop
            // yet.
            if (tileObject.Y > ownY)
            {
                tileObject.SpeedY = CascadeDirection;
            }
            else if (tileObject.IsSingleTile)
            {
                // Drawn for every piece that can't fall, also when it has nowhere to slide.
                int firstSide = m_random.NextInt() >= 0 ? 1 : -1;
                // The other side is tried only if the first fails, and the speed is cleared only
                // when both do.
                if (!MoveTopObjectToNeighbourColumn(grid, tileObject, firstSide) && !MoveTopObjectToNeighbourColumn(grid, tileObject, -firstSide))
                {
                    tileObject.SpeedY = 0;
                }
            }
        }

        // Comes after the move, so it marks the cells that the piece now holds, not those it left.
        MarkUpdated(grid, tileObject);
        return !tileObject.IsResting;
    }

    /// <summary>The next playable row from y downwards in all columns of a piece of that width, or -1.</summary>
    public int GetFreeTileY(GameGrid grid, int x, int y, int z, int width)
    {
        // A piece wider than one column may enter cells with tile movement only if the grid allows
        // it; a narrow one always may.
        bool allowMovement = width == 1 || grid.AllowMultiTileObjectOnStreams;
        int free = GetFreeTileY(grid, x, y, z, allowMovement);
        for (int column = x + 1; column < x + width && free >= 0; column++)
        {
            // A large piece has to stay level. If one column offers row 4 and the next row 3, it
            // can't fall at all.
            if (GetFreeTileY(grid, column, y, z, allowMovement) != free)
            {
                return -1;
            }
        }

        return free;
    }

    /// <summary>
    /// Walks down from y to the nearest interactive cell and passes through active cells that
    /// aren't interactive. If rows 5 and 4 are such cells and row 3 is interactive, 5 gives 3; a
    /// piece in row 4 on that layer makes it -1. It isn't the lowest free cell, so a long fall
    /// takes several steps.
    /// </summary>
    public int GetFreeTileY(GameGrid grid, int x, int y, int z, bool allowMovement)
    {
        if (!grid.IsInGrid(x, y))
        {
            return -1;
        }

        for (int row = y; row >= 0; row--)
        {
            GridTile tile = grid.GetTileInternal(x, row)!;
            // Any of these ends the search, even if there are free cells further down. The layer
            // has to equal the cell's StaticHeight, so a piece never ends up under or above the
            // level on which this cell holds pieces.
            if (!tile.IsActive
                || GridTile.IsSpawner(tile.TileType)
                || tile.GetTileObject(z) != null
                || tile.StaticHeight != z
                || (!allowMovement && grid.HasTileMovement(x, row)))
            {
                return -1;
            }

            if (tile.IsInteractive)
            {
                return row;
            }
        }

        return -1;
    }

    /// <summary>
    /// Doesn't check the target: the callers get it from GetFreeTileY first. The layer stays the
    /// same.
    /// </summary>
    public void MoveTileObjectOnTop(GameGrid grid, TileObject? tileObject, int targetX, int targetY)
    {
        if (tileObject != null)
        {
            grid.SwitchTileObjects(tileObject.TileX, tileObject.TileY, targetX, targetY, tileObject.Z, false, true, TileObject.MoveReasons.Cascading);
        }
    }

    /// <summary>Slides a piece diagonally down into the next column, when nothing can fall into that column from above.</summary>
    public bool MoveTopObjectToNeighbourColumn(GameGrid grid, TileObject tileObject, int xOffset)
    {
        // The search starts one row below the piece, so a slide always leads downwards.
        int column = tileObject.TileX + xOffset;
        // Most pieces rest on a full board, so the cheapest question comes first.
        int free = GetFreeTileY(grid, column, tileObject.TileY - 1, tileObject.Z, tileObject.Width);
        if (free < 0 || !IsClosedAbove(grid, tileObject, column))
        {
            return false;
        }

        MoveTileObjectOnTop(grid, tileObject, column, free);
        return true;
    }

    private bool IsClosedAbove(GameGrid grid, TileObject tileObject, int column)
    {
        int row = tileObject.TileY;
        int z = tileObject.Z;
        // The cell right beside the piece decides first: if it is blocked, nothing can come down
        // past it.
        if (GetTileBlocksCascading(grid, column, row, z))
        {
            return true;
        }

        // A piece beside this one got past the blocking test, so it can fall into the free cell by
        // itself.
        if (grid.GetTileObject(column, row, z) != null)
        {
            return false;
        }

        if (IsPortal(grid, column, row))
        {
            return PortalIsBlock(grid, column, row, z);
        }

        // The piece above will take the place that this one would leave.
        if (grid.GetTopTileObject(tileObject.TileX, row + 1) is { CanCascade: true, Width: 1 } above && above.Z == z)
        {
            return false;
        }

        for (int y = row + 1; y < grid.Height; y++)
        {
            // The cell below is asked, so the first round also covers the one beside the piece. A
            // spawner there will feed the column, and sliding in would take its place.
            if (GridTile.IsSpawner(grid.GetTileType(column, y - 1)))
            {
                return false;
            }

            if (GetTileBlocksCascading(grid, column, y, z))
            {
                return true;
            }

            if (IsPortal(grid, column, y))
            {
                return PortalIsBlock(grid, column, y, z);
            }
        }

        // Nothing blocks the column up to the top, so new pieces can arrive from above the board.
        return false;
    }

    /// <summary>Whether no piece will fall through that cell.</summary>
    public virtual bool GetTileBlocksCascading(GameGrid grid, int x, int y, int z)
    {
        // A cell that is missing, inactive or of another static height lets nothing through on
        // this layer.
        if (grid.GetTileInternal(x, y) is not { IsActive: true } tile || tile.StaticHeight != z)
        {
            return true;
        }

        TileObject? top = tile.GetTopTileObject();
        if (top == null)
        {
            return false;
        }

        if (!top.CanCascade && top.Z == z)
        {
            return true;
        }

        // A wide piece blocks the column while it can't fall as a whole, even if this one column
        // is free below it.
        return top.Width > 1 && GetFreeTileY(grid, top.TileX, top.TileY - 1, z, top.Width) < 0;
    }

    /// <summary>Whether a portal's end will deliver no more pieces.</summary>
    public bool PortalIsBlock(GameGrid grid, int x, int y, int z)
    {
        // Portals may lead into each other in a ring, which brings nothing new either.
        for (int portals = CountPortalEnds(grid); portals > 0; portals--)
        {
            // An end without a start counts as open, so nothing slides into its column.
            if (grid.GetPortalStartOfTile(x, y) is not { } start)
            {
                return false;
            }

            x = start.X;
            for (y = start.Y; y < grid.Height; y++)
            {
                if (GridTile.IsSpawner(grid.GetTileType(x, y - 1)))
                {
                    return false;
                }

                if (GetTileBlocksCascading(grid, x, y, z))
                {
                    return true;
                }

                if (IsPortal(grid, x, y))
                {
                    break;
                }
            }

            // The walk reached the top without a block or another portal, so pieces can still come
            // from above the board.
            if (y == grid.Height)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Whether pieces come out of that cell.</summary>
    public bool IsPortal(GameGrid grid, int x, int y) => grid.IsPortalEnd(x, y);

    /// <summary>Refills each column by its spawners and from above the board; true when a piece was made.</summary>
    public bool FeedTiles(GameGrid grid)
    {
        bool isAnyMade = false;
        for (int x = 0; x < grid.Width; x++)
        {
            // A spawner feeds the cells below it, so row 0 is left out.
            for (int y = 1; y < grid.Height; y++)
            {
                isAnyMade |= FeedFromSpawner(grid, x, y);
            }

            isAnyMade |= FeedFromAbove(grid, x);
        }

        return isAnyMade;
    }

    /// <summary>Makes a piece, puts it on a layer of a cell and announces it. A refused piece is returned without a cell.</summary>
    public TileObject CreateTileObject(GameGrid grid, int x, int y, int objectY, int z, TileObject.Type type, InitializeParamsBase? initParams)
    {
        TileObject tileObject = initParams == null
            ? m_tileObjectFactory.CreateTileObject(x, objectY, type, true)
            : m_tileObjectFactory.CreateTileObject(x, objectY, type, true, initParams);
        // Announced only once it has a cell, so listeners don't hear of a refused piece.
        if (grid.AddTileObject(x, y, z, tileObject))
        {
            GameEvents.Handler.Created(tileObject);
        }

        return tileObject;
    }

    /// <summary>Makes a piece on top of a cell. A large one crushes what it would lift in the other cells it covers.</summary>
    public TileObject CreateTileObject(GameGrid grid, int x, int y, int objectY, TileObject.Type type)
    {
        // The current stack height is the index of the first free layer, which puts the piece on
        // top.
        TileObject tileObject = CreateTileObject(grid, x, y, objectY, grid.GetTileObjectCount(x, y), type, null);
        if (tileObject.IsSingleTile || tileObject.TileX < 0)
        {
            return tileObject;
        }

        // Read after the piece was added, so its own layer is among those kept. With 1 layer kept,
        // a covered cell holding 3 pieces loses layers 2 and 1.
        int keptLayers = grid.GetTileObjectCount(x, y);
        for (int row = y; row < y + tileObject.Height; row++)
        {
            for (int column = x; column < x + tileObject.Width; column++)
            {
                // Goes from the top down, so a removal doesn't shift the layers still to be
                // visited.
                for (int z = grid.GetTileObjectCount(column, row) - 1; z >= keptLayers; z--)
                {
                    if (grid.RemoveTileObject(column, row, z) is { } crushed)
                    {
                        grid.DisposeTileObject(crushed, TileObject.DisposeReasons.Damage);
                    }
                }
            }
        }

        return tileObject;
    }

    /// <summary>
    /// The spawner index goes on to the feeder; a column fed from above the board passes -1.
    /// </summary>
    public TileObject CreateWeightedTileObjectType(GameGrid grid, int x, int y, int objectY, int spawnerIndex) =>
        CreateTileObject(grid, x, y, objectY, m_gridFeeder.GetWeightedTileObjectType(true, x, true, spawnerIndex));

    public TileObject CreateRandomMatchableTileObject(GameGrid grid, int x, int y, int objectY) =>
        CreateTileObject(grid, x, y, objectY, m_gridFeeder.GetRandomMatchableTileObjectType());

    public TileObject CreateRandomStaticTileObject(GameGrid grid, int x, int y, int objectY) =>
        CreateTileObject(grid, x, y, objectY, m_gridFeeder.GetRandomStaticTileObjectType());

    public TileObject CreateRandomHeroTileObject(GameGrid grid, int x, int y, int objectY) =>
        CreateTileObject(grid, x, y, objectY, m_gridFeeder.GetRandomHeroTileObjectType());

    public TileObject CreateRandomEnemyTileObject(GameGrid grid, int x, int y, int objectY) =>
        CreateTileObject(grid, x, y, objectY, m_gridFeeder.GetRandomEnemyTileObjectType());

    /// <summary>
    /// The search begins at the portal's end itself and not one row below, because the piece may
    /// stop in that very cell.
    /// </summary>
    private bool TryFallThroughPortal(GameGrid grid, TileObject tileObject) =>
        grid.GetPortalEnd(tileObject.TileX, tileObject.TileY) is { } end && TryFall(grid, tileObject, end.X, end.Y);

    private bool TryFall(GameGrid grid, TileObject tileObject, int x, int fromY)
    {
        int y = GetFreeTileY(grid, x, fromY, tileObject.Z, tileObject.Width);
        if (y < 0)
        {
            return false;
        }

        MoveTileObjectOnTop(grid, tileObject, x, y);
        return true;
    }

    /// <summary>
    /// Marks all cells of a large piece, so it isn't moved again when another of them is met. Only
    /// pieces in motion raise the count that lets UpdateCascades go on with another pass.
    /// </summary>
    private void MarkUpdated(GameGrid grid, TileObject tileObject)
    {
        bool isMoving = !tileObject.IsResting;
        for (int row = tileObject.TileY; row < tileObject.TileY + tileObject.Height; row++)
        {
            for (int column = tileObject.TileX; column < tileObject.TileX + tileObject.Width; column++)
            {
                int index = column + row * grid.Width;
                m_updatedTiles[index] = true;
                if (isMoving)
                {
                    m_cascadeUpdated[index] = true;
                    m_updateCount++;
                }
            }
        }
    }

    private bool FeedFromSpawner(GameGrid grid, int x, int y)
    {
        GridTile spawner = grid.GetTileInternal(x, y)!;
        // Pieces are made on layer 0, so the spawner's own static height has to be 0 and the cell
        // below it active.
        if (!GridTile.IsSpawner(spawner.TileType) || !grid.GetIsActive(x, y - 1) || spawner.StaticHeight != 0)
        {
            return false;
        }

        int free = GetFreeTileY(grid, x, y - 1, 0, true);
        if (free < 0)
        {
            return false;
        }

        int spawnerIndex = GridTile.GetSpawnerIndex(spawner.TileType);
        TileObject made;
        // A type set in advance is used up and the next one drawn at once, so the spawner keeps
        // having one. If none was set, the type is drawn now and the field stays Empty.
        if (spawner.NextSpawnableTileObjectType != TileObject.Type.Empty)
        {
            made = CreateTileObject(grid, x, free, y, spawner.NextSpawnableTileObjectType);
            spawner.NextSpawnableTileObjectType = m_gridFeeder.GetWeightedTileObjectType(true, x, true, spawnerIndex);
        }
        else
        {
            // The piece belongs to the free cell but starts at the spawner's row y, from where it
            // travels down.
            made = CreateWeightedTileObjectType(grid, x, free, y, spawnerIndex);
        }

        spawner.TileObjectsSpawnedThisRound++;
        made.SpeedY = CascadeDirection;
        made.IsFromSpawner = true;
        return true;
    }

    private bool FeedFromAbove(GameGrid grid, int x)
    {
        int top = grid.Height - 1;
        GridTile tile = grid.GetTileInternal(x, top)!;
        // A portal's end in the top row gets its pieces through the portal, so nothing is added
        // from above.
        if (!tile.IsActive || tile.StaticHeight != 0 || IsPortal(grid, x, top))
        {
            return false;
        }

        // The search includes the top row. A spawner there ends it at once, so such a column isn't
        // fed from above as well.
        int free = GetFreeTileY(grid, x, top, 0, true);
        if (free < 0)
        {
            return false;
        }

        // Starts one row above the board: with a height of 9 the piece begins at row 9, while the
        // top row is 8.
        CreateWeightedTileObjectType(grid, x, free, grid.Height, -1).SpeedY = CascadeDirection;
        return true;
    }

    /// <summary>
    /// Gives the upper limit for the passes of a step and for the portals that PortalIsBlock
    /// follows, so both loops end.
    /// </summary>
    private static int CountPortalEnds(GameGrid grid)
    {
        int count = 0;
        for (int y = 0; y < grid.Height; y++)
        {
            for (int x = 0; x < grid.Width; x++)
            {
                count += grid.IsPortalEnd(x, y) ? 1 : 0;
            }
        }

        return count;
    }
}
