/*
 * Makes new pieces and puts them on the board. UpdateCascades calls FeedTiles at the end of each
 * step, after the existing pieces have moved, and each spawner and each open column top then adds
 * at most one piece. A new piece is registered in its target cell at once but starts at a row
 * above it, with a downward speed that brings it there. The other creators choose a type through
 * the grid feeder and share the same path through CreateTileObject.
 */
namespace Plumora.Board;

/// <summary>What comes new onto the board: the refill of each step, and single pieces for whoever asks.</summary>
public partial class CascadeLogic
{
    /// <summary>Refills each column by its spawners and from above the board; true when a piece was made.</summary>
    public bool FeedTiles(GameGrid grid)
    {
        if (grid.Survey.OpenCount == 0)
        {
            return false;
        }

        bool isAnyMade = false;
        for (int x = 0; x < grid.Width; x++)
        {
            // A spawner feeds the cell below it, so row 0 is left out.
            for (int y = 1; grid.Survey.HasSpawner && y < grid.Height; y++)
            {
                // The |= operator evaluates its right side even when a piece was already made; ||
                // would stop feeding after the first.
                isAnyMade |= FeedFromSpawner(grid, x, y);
            }

            isAnyMade |= grid.Survey.IsOpen(x, grid.Height - 1) && FeedFromAbove(grid, x);
        }

        return isAnyMade;
    }

    /// <summary>Makes a piece, puts it on a layer of a cell and announces it. A refused piece is returned without a cell.</summary>
    public TileObject CreateTileObject(GameGrid grid, int x, int y, int objectY, int z, TileObject.Type type, InitializeParamsBase? initParams)
    {
        var tileObject = initParams == null
            ? m_tileObjectFactory.CreateTileObject(x, objectY, type, true)
            : m_tileObjectFactory.CreateTileObject(x, objectY, type, true, initParams);
        if (grid.AddTileObject(x, y, z, tileObject))
        {
            GameEvents.Handler.Created(tileObject);
        }

        return tileObject;
    }

    /// <summary>Removes a piece that was made for the first board and doesn't suit it.</summary>
    public void TakeBack(GameGrid grid, TileObject tileObject)
    {
        grid.RemoveTileObject(tileObject);
        grid.DisposeTileObject(tileObject, TileObject.DisposeReasons.LevelFactory);
        m_tileObjectFactory.TakeBack(tileObject);
    }

    /// <summary>Makes a piece on top of a cell. A large one crushes what it would lift in the other cells it covers.</summary>
    public TileObject CreateTileObject(GameGrid grid, int x, int y, int objectY, TileObject.Type type)
    {
        // The number of pieces in the cell is also the index of its next free layer.
        var tileObject = CreateTileObject(grid, x, y, objectY, grid.GetTileObjectCount(x, y), type, null);
        if (tileObject.IsSingleTile || tileObject.TileX < 0)
        {
            return tileObject;
        }

        // Counted after adding, so it includes the new piece. On an empty cell the piece gets
        // layer 0 and this is 1, so the other covered cells lose everything from layer 1 up.
        int keptLayers = grid.GetTileObjectCount(x, y);
        for (int row = y; row < y + tileObject.Height; row++)
        {
            for (int column = x; column < x + tileObject.Width; column++)
            {
                // Going from the top down keeps the remaining indexes valid while pieces are
                // removed.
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
    /// The caller keeps y between 1 and Height - 1, so both the spawner's cell and the one below it
    /// are in the grid.
    /// </summary>
    private bool FeedFromSpawner(GameGrid grid, int x, int y)
    {
        var spawner = grid.GetTileInternal(x, y)!;
        if (!GridTile.IsSpawner(spawner.TileType) || !grid.GetIsActive(x, y - 1) || spawner.StaticHeight != 0)
        {
            return false;
        }

        // Finds the nearest playable cell below, passing over empty cells that aren't interactive,
        // and gives -1 if a piece or a closed cell comes first. The piece falls further in later
        // steps.
        int free = GetFreeTileY(grid, x, y - 1, 0, true);
        if (free < 0)
        {
            return false;
        }

        int spawnerIndex = GridTile.GetSpawnerIndex(spawner.TileType);
        TileObject made;
        if (spawner.NextSpawnableTileObjectType != TileObject.Type.Empty)
        {
            // The type set in advance is used up first and then replaced by a new draw, so the
            // spawner stays one piece ahead. A spawner set to Empty draws on the spot and remains
            // Empty.
            made = CreateTileObject(grid, x, free, y, spawner.NextSpawnableTileObjectType);
            spawner.NextSpawnableTileObjectType = m_gridFeeder.GetWeightedTileObjectType(true, x, true, spawnerIndex);
        }
        else
        {
            made = CreateWeightedTileObjectType(grid, x, free, y, spawnerIndex);
        }

        spawner.TileObjectsSpawnedThisRound++;
        // With the spawner in row 8 and row 7 free, the piece is registered in row 7, starts at 8
        // and moves by -1.
        made.SpeedY = CascadeDirection;
        made.IsFromSpawner = true;
        return true;
    }

    private bool FeedFromAbove(GameGrid grid, int x)
    {
        int top = grid.Height - 1;
        var tile = grid.GetTileInternal(x, top)!;
        // A portal's end gets its pieces through the portal, so nothing is fed in from above
        // there.
        if (!tile.IsActive || tile.StaticHeight != 0 || IsPortal(grid, x, top))
        {
            return false;
        }

        int free = GetFreeTileY(grid, x, top, 0, true);
        if (free < 0)
        {
            return false;
        }

        // Row grid.Height lies just above the board: with height 9 the top row is 8 and the piece
        // starts at 9. The index -1 stands for no spawner.
        CreateWeightedTileObjectType(grid, x, free, grid.Height, -1).SpeedY = CascadeDirection;
        return true;
    }
}
