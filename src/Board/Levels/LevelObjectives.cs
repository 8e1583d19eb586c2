/*
 * Builds the goal list of a level from its parameters and layout. Create copies the authored
 * goals, then checks the flags one by one and appends goals, whose numbers are either counted in
 * the layout by the helpers or left at -1 for the start of the level. The helpers share one array
 * of parsed piece types that runs parallel to the layout's name table. Nothing merges duplicates,
 * so an authored goal and a flag for the same thing give two entries.
 */
namespace Plumora.Board;

/// <summary>The goals of a level: those that it lists, then those that its flags imply.</summary>
public static class LevelObjectives
{
    public static List<LevelObjective> Create(Level level)
    {
        var levelParams = level.levelParams;
        var data = level.data;
        // Keeps the order of the name table, so an index from tileObjects works on this array too.
        // An unknown name throws a LevelException here.
        var types = Array.ConvertAll(data.tileObjectTypes, LevelText.ParseTileObjectType);
        // A new list, so the appended goals don't end up in the level's own array; null counts as
        // no goals. The authored goal objects themselves are shared, not copied.
        List<LevelObjective> objectives = [.. levelParams.objectives ?? []];

        if (levelParams.killAllEnemies)
        {
            // Goes by the name table, not the cells: each enemy type listed there gets its own
            // goal, even if no cell uses it.
            foreach (var type in types)
            {
                if (TileObject.IsEnemyType(type))
                {
                    objectives.Add(new LevelObjective { tileObjectType = type, count = -1 });
                }
            }
        }

        if (levelParams.destroyAllMud)
        {
            // Mud1 stands for mud of any health, as the factory gives all muddy cells that type.
            objectives.Add(new LevelObjective { tileType = GridTile.Type.Mud1, count = CountMud(data, types) });
        }

        if (levelParams.spreadAllGrass)
        {
            objectives.Add(new LevelObjective
            {
                type = LevelObjective.ObjectiveType.Spread,
                tileType = GridTile.Type.Grass,
                count = CalcGrassSpreadableTiles(data, types),
            });
        }

        // Independent of spreadAllGrass: with both flags set, two grass goals are added.
        if (levelParams.spreadPartGrass)
        {
            objectives.Add(new LevelObjective
            {
                type = LevelObjective.ObjectiveType.Spread,
                tileType = GridTile.Type.Grass,
                count = levelParams.spreadPartGrassValue,
            });
        }

        if (levelParams.rescueAllFishes)
        {
            objectives.Add(new LevelObjective
            {
                tileObjectType = TileObject.Type.Fish,
                count = CountTileObjects(data, types, type => type is >= TileObject.Type.Fish and <= TileObject.Type.FishBasketChained),
            });
        }

        if (levelParams.destroyAllGoo)
        {
            AddGooObjectives(objectives, data, types);
        }

        AddClearAll(objectives, data, types, levelParams.killAllMushrooms, TileObject.Type.StaticMushroom);
        AddClearAll(objectives, data, types, levelParams.destroyAllFlowers, TileObject.Type.StaticFlower);
        AddClearAll(objectives, data, types, levelParams.destroyAllReinforcedCrates, TileObject.Type.Static7);
        if (levelParams.destroyAllColoredLava)
        {
            // One goal per coloured lava type in the name table, each with its own count.
            foreach (var type in types)
            {
                if (TileObject.IsColoredLava(type))
                {
                    objectives.Add(new LevelObjective
                    {
                        tileObjectType = type,
                        count = CountTileObjects(data, types, other => other == type),
                        isDynamic = true,
                        isColoredLava = true,
                    });
                }
            }
        }

        return objectives;
    }

    private static void AddGooObjectives(List<LevelObjective> objectives, LevelData data, TileObject.Type[] types)
    {
        foreach (var type in types)
        {
            // Static11 is left to be counted on the board. A piece in goo is counted under its
            // in-goo type but becomes a goal for the converted type, with isGooRequired to tell it
            // from a plain goal for that type.
            if (type == TileObject.Type.Static11)
            {
                objectives.Add(new LevelObjective { tileObjectType = type, count = -1 });
            }
            else if (TileObject.IsMatchableInGooType(type))
            {
                objectives.Add(new LevelObjective
                {
                    tileObjectType = TileObjectFactory.ConvertTileObjectType(type),
                    count = CountTileObjects(data, types, other => other == type),
                    isGooRequired = true,
                });
            }
        }
    }

    private static void AddClearAll(List<LevelObjective> objectives, LevelData data, TileObject.Type[] types, bool isWanted, TileObject.Type type)
    {
        // A wanted type that the layout doesn't hold still gives a goal, with count 0.
        if (isWanted)
        {
            objectives.Add(new LevelObjective
            {
                tileObjectType = type,
                count = CountTileObjects(data, types, other => other == type),
                isDynamic = true,
            });
        }
    }

    private static int CountTileObjects(LevelData data, TileObject.Type[] types, Predicate<TileObject.Type> isCounted)
    {
        // Counts on each layer of each listed cell, feeder rows included. With entries [0, 1] and
        // [1], a type found only at index 1 gives 2. Indexes aren't checked, so the layout must be
        // a valid one.
        int count = 0;
        foreach (int[] entry in data.tileObjects)
        {
            foreach (int index in entry)
            {
                count += isCounted(types[index]) ? 1 : 0;
            }
        }

        return count;
    }

    /// <summary>Muddy cells, and those that a piece of mud will make muddy.</summary>
    private static int CountMud(LevelData data, TileObject.Type[] types)
    {
        int count = 0;
        // Runs over the full height, so mud in the feeder rows counts as well.
        for (int i = 0; i < data.width * data.height; i++)
        {
            int[] kinds = LevelData.GetEntry(data.tiles, i);
            // The last listed kind decides whether the cell is muddy; a cell without kinds isn't.
            bool isMuddy = kinds.Length > 0 && GridTile.IsMud(LevelText.ParseTileType(data.tileTypes[kinds[^1]]));
            bool holdsMud = Array.Exists(LevelData.GetEntry(data.tileObjects, i), index => types[index] == TileObject.Type.Static10);
            // Adds one per cell, so a muddy cell that also holds a piece of mud isn't counted
            // twice.
            count += isMuddy || holdsMud ? 1 : 0;
        }

        return count;
    }

    /// <summary>The cells of the board that grass can still cover.</summary>
    private static int CalcGrassSpreadableTiles(LevelData data, TileObject.Type[] types)
    {
        // Feeder rows are at the top and cells are listed from the bottom, so the first cells are
        // exactly the board: 9 wide, 11 high with 2 feeder rows gives 81. The count starts there
        // and loses one for each cell that grass can't newly cover.
        int cells = data.width * (data.height - data.gridFeederHeight);
        int count = cells;
        for (int i = 0; i < cells; i++)
        {
            int[] kinds = LevelData.GetEntry(data.tiles, i);
            // A cell without kinds stays in the count unless it holds a Static4 piece on some
            // layer.
            if (kinds.Length == 0)
            {
                bool holdsBlock = Array.Exists(LevelData.GetEntry(data.tileObjects, i), index => types[index] == TileObject.Type.Static4);
                count -= holdsBlock ? 1 : 0;
                continue;
            }

            // The first listed kind decides here, and pieces on the cell are not looked at.
            var type = LevelText.ParseTileType(data.tileTypes[kinds[0]]);
            // Grass that is already there is left out too, as the goal covers only cells still to
            // be spread to.
            if (!GridTile.IsInteractiveType(type) || GridTile.IsWaterOrWaterVortex(type) || GridTile.IsGrass(type))
            {
                count--;
            }
        }

        return count;
    }
}
