/*
 * Fills a grid from a level in a fixed order: the layout is validated, cells are set, water vortex
 * ends are connected, then pieces are made from layer 0 upwards until a layer gives none. Within a
 * layer the authored pieces come first, so the match checks for the random ones see them. Matches
 * are fought in three steps: layer 0 is made again a limited number of times, a random piece that
 * matches is redrawn, and what still matches goes to the shuffler, whose failure ends in a
 * LevelException. The methods share their state through the grid and the feeder they are handed.
 */
namespace Plumora.Board;

/// <summary>Turns a level file into a board: cells first, then pieces layer by layer, so that no match is ready at the start.</summary>
public static class LevelFactory
{
    /// <summary>
    /// Inclusive, so a cell gets pieces from ten layers at most.
    /// </summary>
    private const int LastLayer = 9;
    /// <summary>
    /// Tries for the authored pieces of layer 0; the result of the last one stays even if it holds
    /// a match.
    /// </summary>
    private const int LayoutAttempts = 11;

    public static void InitializeLevel(GameGrid grid, CascadeLogic cascadeLogic, IMatchLogic matchLogic, IGridShuffler gridShuffler, GameRandom random, IGridFeeder gridFeeder, Level level)
    {
        var levelData = level.data;
        // Must come before the grid is touched: the methods below use the layout's indexes
        // unchecked and count on its width matching the grid's.
        levelData.Validate(grid.Width, grid.Height);
        CreateGridTiles(grid, levelData);
        CreateGridTilesSubType(grid, levelData);
        // Runs after both passes over the cells, when each cell already has its type and flow.
        grid.ConnectWaterVortexEndPoints();
        for (int z = 0; z <= LastLayer; z++)
        {
            // The first layer without pieces ends the loop: with pieces on layers 0 and 2 but none
            // on 1, layer 2 isn't made.
            if (!CreateLayer(grid, cascadeLogic, matchLogic, gridShuffler, random, gridFeeder, level, z))
            {
                break;
            }
        }

        // Nest positions and egg colours are used only as a pair; with one list missing, the other
        // is ignored.
        if (levelData is { bombNestPositions: { } positions, bombNestEggsColors: { } eggsColors })
        {
            grid.ImportBombNestConfig(positions, eggsColors);
        }

        // Waits for all layers, because a turtle's load comes from the layer above it.
        HandleFlatTurtles(grid);
    }

    public static void CreateGridTiles(GameGrid grid, LevelData levelData)
    {
        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                // A cell may list several kinds, applied in their listed order. Rows of the feeder
                // lie above grid.Height, so these loops don't reach them.
                foreach (int index in LevelData.GetEntry(levelData.tiles, x + y * levelData.width))
                {
                    CreateGridTile(grid, x, y, LevelText.ParseTileType(levelData.tileTypes[index]));
                }

                GameEvents.Handler.TileCreated(grid.GetTile(x, y)!);
            }
        }
    }

    /// <summary>Announces the cells again, now that all of them exist, for who shows what joins them.</summary>
    public static void CreateGridTilesSubType(GameGrid grid, LevelData levelData)
    {
        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                GameEvents.Handler.TileSubTypeCreated(grid.GetTile(x, y)!);
            }
        }
    }

    public static void CreateGridTile(GameGrid grid, int x, int y, GridTile.Type tileType)
    {
        // The kinds of mud share the type Mud1 and differ by health: Mud2 becomes Mud1 with health
        // 2, any other mud gets health 1. Mud has no flow, hence the early return.
        if (GridTile.IsMud(tileType))
        {
            grid.SetTileType(x, y, GridTile.Type.Mud1);
            grid.SetTileHealth(x, y, tileType == GridTile.Type.Mud2 ? 2 : 1);
            return;
        }

        grid.SetTileType(x, y, tileType);
        var flow = GetFlow(tileType);
        // Kinds without a flow give zero, and their movement is left alone.
        if (!flow.IsZero)
        {
            grid.SetTileMovement(x, y, flow.x, flow.y);
        }
    }

    /// <summary>Makes the authored pieces of one layer.</summary>
    public static List<TileObject> CreateGridTileObjects(GameGrid grid, CascadeLogic cascadeLogic, IMatchLogic matchLogic, GameRandom random, IGridFeeder gridFeeder, LevelData levelData, int tileObjectZ, bool typed)
    {
        List<TileObject> created = [];
        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                var type = levelData.GetTileObjectType(x, y, tileObjectZ);
                // With typed true this skips MatchableRandom and keeps the fixed and other
                // authored types; with typed false it keeps only MatchableRandom. Empty is skipped
                // either way.
                if (type == TileObject.Type.Empty || (type == TileObject.Type.MatchableRandom) == typed)
                {
                    continue;
                }

                created.Add(cascadeLogic.CreateTileObject(grid, x, y, y, type));
                // Tells the feeder of each authored piece, so that it can account for them in its
                // per-level limits.
                gridFeeder.UpdateMaxPerLevelValue(type);
            }
        }

        return created;
    }

    /// <summary>Makes the random pieces of one layer; -1 when their matches can't be shuffled away.</summary>
    public static int CreateRandomTileObjects(GameGrid grid, CascadeLogic cascadeLogic, IMatchLogic matchLogic, IGridShuffler gridShuffler, GameRandom random, IGridFeeder gridFeeder, LevelData levelData, int tileObjectZ)
    {
        List<TileObject> created = [];
        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                // A cell may stay without a piece when no draw suits it; such a cell isn't counted
                // in the result.
                if (levelData.GetTileObjectType(x, y, tileObjectZ) == TileObject.Type.MatchableRandom
                    && CreateRandomTileObject(grid, cascadeLogic, matchLogic, gridFeeder, x, y) is { } tileObject)
                {
                    created.Add(tileObject);
                }
            }
        }

        // The order matters: the shuffler runs only if this layer got random pieces and the grid
        // holds a match. The check covers the whole grid, not just the new pieces.
        if (created.Count == 0 || !matchLogic.ContainsMatches(grid) || gridShuffler.Shuffle(grid, false, false))
        {
            return created.Count;
        }

        // The shuffle failed, so this call's pieces are removed again and the stacks updated
        // before -1 is returned. CreateLayer turns that into an exception.
        foreach (var tileObject in created)
        {
            grid.DisposeTileObject(tileObject, TileObject.DisposeReasons.Damage);
        }

        grid.UpdateStacks();
        grid.ResetDisposedTileObjects();
        return -1;
    }

    /// <summary>Each flat turtle takes the piece that lies on it on its back.</summary>
    public static void HandleFlatTurtles(GameGrid grid)
    {
        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                for (int z = 0; z < grid.GetTileObjectCount(x, y); z++)
                {
                    // Only the lowest flat turtle of a cell is handled, since the loop breaks
                    // after it. One at z = 0 takes the piece at z = 1, and with nothing there it
                    // stays unloaded.
                    if (grid.GetTileObject(x, y, z) is not TurtleFlatTileObject turtle)
                    {
                        continue;
                    }

                    if (grid.RemoveTileObject(x, y, z + 1) is { } luggage)
                    {
                        turtle.AddLuggage(luggage);
                    }

                    break;
                }
            }
        }
    }

    /// <summary>True when the layer holds any piece.</summary>
    private static bool CreateLayer(GameGrid grid, CascadeLogic cascadeLogic, IMatchLogic matchLogic, IGridShuffler gridShuffler, GameRandom random, IGridFeeder gridFeeder, Level level, int z)
    {
        var authored = CreateAuthoredLayer(grid, cascadeLogic, matchLogic, random, gridFeeder, level, z);
        // Taken before the list is narrowed below, or fixed pieces would be missing from the total
        // and a layer of only those would look empty.
        int authoredCount = authored.Count;

        // A reshuffle of the random pieces must leave the authored ones where they are.
        authored.RemoveAll(static tileObject => !tileObject.IsMatchable || !tileObject.CanMove);
        // The list now holds only pieces that could move, so setting CanMove back to true later
        // can't free one that was fixed from the start.
        authored.ForEach(static tileObject => tileObject.CanMove = false);
        int randomCount = CreateRandomTileObjects(grid, cascadeLogic, matchLogic, gridShuffler, random, gridFeeder, level.data, z);
        if (randomCount < 0)
        {
            throw new LevelException($"Failing to generate random fruits without matches: assetName = {level.assetName} start seed = {random.GetStartSeed()}");
        }

        // Undoes the lock once the shuffle can no longer run for this layer.
        authored.ForEach(static tileObject => tileObject.CanMove = true);
        return authoredCount + randomCount > 0;
    }

    private static List<TileObject> CreateAuthoredLayer(GameGrid grid, CascadeLogic cascadeLogic, IMatchLogic matchLogic, GameRandom random, IGridFeeder gridFeeder, Level level, int z)
    {
        // Higher layers are made once, without a check for matches among their authored pieces.
        if (z > 0)
        {
            return CreateGridTileObjects(grid, cascadeLogic, matchLogic, random, gridFeeder, level.data, z, true);
        }

        for (int attempt = 1; ; attempt++)
        {
            // Called before each attempt, so that the types the feeder groups at random can come
            // out differently; a layout of fixed types alone would repeat the same match.
            gridFeeder.InitRandomGroups();
            var created = CreateGridTileObjects(grid, cascadeLogic, matchLogic, random, gridFeeder, level.data, z, true);
            if (!matchLogic.ContainsMatches(grid))
            {
                return created;
            }

            // Attempt 11 still matching is logged, not thrown, and the level starts with that
            // match.
            if (attempt == LayoutAttempts)
            {
                Log.Error($"Level :{level.assetName} invalid level design containing pregenerated matches");
                return created;
            }

            // Clears the layer before the next attempt, which would otherwise put its pieces on
            // top of these.
            foreach (var tileObject in created)
            {
                cascadeLogic.TakeBack(grid, tileObject);
            }
        }
    }

    private static TileObject? CreateRandomTileObject(GameGrid grid, CascadeLogic cascadeLogic, IMatchLogic matchLogic, IGridFeeder gridFeeder, int x, int y)
    {
        // The number of weighted types caps the draws. Draws may repeat a type, so this doesn't
        // promise that each type is tried.
        int draws = gridFeeder.WeightedTileObjectsCount;
        for (int draw = 1; draw <= draws; draw++)
        {
            var type = gridFeeder.GetWeightedTileObjectType(true, 0, false, -1);
            // A duck on water costs a draw. If it comes on the last one, the method returns null
            // and the cell stays without a random piece.
            if (TileObject.IsDuck(type) && grid.GetIsWaterOrWaterVortex(x, y))
            {
                continue;
            }

            var tileObject = cascadeLogic.CreateTileObject(grid, x, y, y, type);
            // The piece has to be on the grid for the check. With 5 draws, a matching piece is
            // taken back on draws 1 to 4 but kept on draw 5, which leaves the match to the
            // shuffler.
            if (draw == draws || !matchLogic.CheckMatch(grid, x, y))
            {
                return tileObject;
            }

            cascadeLogic.TakeBack(grid, tileObject);
        }

        return null;
    }

    /// <summary>Where water of that kind flows: a corner towards its second direction.</summary>
    private static IntVec2 GetFlow(GridTile.Type tileType) => tileType switch
    {
        GridTile.Type.WaterLeft or GridTile.Type.WaterUpLeft or GridTile.Type.WaterDownLeft
            or GridTile.Type.WaterVortexStartLeft or GridTile.Type.WaterVortexEndLeft => IntVec2.Left,
        GridTile.Type.WaterRight or GridTile.Type.WaterUpRight or GridTile.Type.WaterDownRight
            or GridTile.Type.WaterVortexStartRight or GridTile.Type.WaterVortexEndRight => IntVec2.Right,
        GridTile.Type.WaterUp or GridTile.Type.WaterLeftUp or GridTile.Type.WaterRightUp
            or GridTile.Type.WaterVortexStartUp or GridTile.Type.WaterVortexEndUp => IntVec2.Up,
        GridTile.Type.WaterDown or GridTile.Type.WaterLeftDown or GridTile.Type.WaterRightDown
            or GridTile.Type.WaterVortexStartDown or GridTile.Type.WaterVortexEndDown => IntVec2.Down,
        _ => IntVec2.Zero,
    };
}
