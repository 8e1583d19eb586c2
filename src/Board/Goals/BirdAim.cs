namespace Plumora.Board;

/// <summary>Where a bird serves the goals best, for whoever plays without a person.</summary>
public static class BirdAim
{
    private static readonly IntVec2[] s_ways = [IntVec2.Right, IntVec2.Left, IntVec2.Up, IntVec2.Down];

    /// <summary>Over as many wanted pieces as possible, else as far as possible.</summary>
    public static IntVec2 GetBestFlight(CrumbixGameLogic engine, HeroTileObject bird) => s_ways.MaxBy(way => GetWorth(engine, bird, way));

    /// <summary>Whether a flight that way crosses anything that a goal still asks for.</summary>
    public static bool MeetsGoal(CrumbixGameLogic engine, HeroTileObject bird, IntVec2 way) =>
        GetLine(engine.Grid, bird, way).Any(cell => IsWanted(engine, cell));

    private static int GetWorth(CrumbixGameLogic engine, HeroTileObject bird, IntVec2 way) =>
        GetLine(engine.Grid, bird, way).Sum(cell => IsWanted(engine, cell) ? 4 : 1);

    private static IEnumerable<IntVec2> GetLine(GameGrid grid, HeroTileObject bird, IntVec2 way)
    {
        for (var cell = new IntVec2(bird.TileX, bird.TileY) + way; grid.IsInGrid(cell.x, cell.y); cell += way)
        {
            yield return cell;
        }
    }

    /// <summary>Whether a goal still asks for what lies on top there.</summary>
    public static bool IsWanted(CrumbixGameLogic engine, IntVec2 cell) =>
        engine.Grid.GetTopTileObject(cell) is { } piece
        && ((CrumbixLevelWinCondition)engine.LevelWinCondition!).GetObjectives().Exists(goal => !goal.IsCompleted && goal.IsTileObjectObjective(piece));
}
