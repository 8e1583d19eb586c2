using System.Diagnostics;
using Plumora.Board;

namespace Plumora.LevelPlayer;

/// <summary>Plays like a hurried person: any bird on the board flies first, otherwise the suggested move is made.</summary>
public static class HeadlessPlayer
{
    public static void Play(Level level, long seed, LevelReport report)
    {
        long start = Stopwatch.GetTimestamp();
        using CrumbixGameLogic engine = new(level, level.data.width, level.data.height - level.data.gridFeederHeight, seed);
        engine.Construct();
        engine.FinishTurn();
        report.AddBuild(Stopwatch.GetElapsedTime(start));
        while (engine.IsIdle)
        {
            start = Stopwatch.GetTimestamp();
            if (!LaunchBird(engine) && !FollowSuggestion(engine))
            {
                throw new InvalidOperationException($"No move is left with seed {seed}, yet the level goes on.\n{BoardText.Print(engine.Grid)}");
            }

            engine.FinishTurn();
            report.AddTurn(Stopwatch.GetElapsedTime(start));
        }

        report.AddResult(engine.IsGameCompleted, engine.LevelWinCondition!.RemainingTurnCount, GetMissing(engine.LevelWinCondition));
    }

    private static bool LaunchBird(CrumbixGameLogic engine)
    {
        foreach (TileObject tileObject in engine.Grid.GetTileObjects())
        {
            if (tileObject is HeroTileObject { IsLuggage: false, IsDisposed: false } bird
                && engine.Grid.GetTopTileObject(bird.TileX, bird.TileY) == bird)
            {
                IntVec2 direction = GetLongestFlight(engine.Grid, bird);
                return engine.TrySwitchObjects(bird.TileX, bird.TileY, bird.TileX + direction.x, bird.TileY + direction.y);
            }
        }

        return false;
    }

    private static IntVec2 GetLongestFlight(GameGrid grid, TileObject bird)
    {
        (int Length, IntVec2 Direction)[] flights =
        [
            (grid.Width - 1 - bird.TileX, IntVec2.Right),
            (bird.TileX, IntVec2.Left),
            (grid.Height - 1 - bird.TileY, IntVec2.Up),
            (bird.TileY, IntVec2.Down),
        ];
        return flights.MaxBy(static flight => flight.Length).Direction;
    }

    private static bool FollowSuggestion(CrumbixGameLogic engine) =>
        engine.Suggestion is { } move
        && engine.TrySwitchObjects(move.SwitchFirstX, move.SwitchFirstY, move.SwitchSecondX, move.SwitchSecondY);

    private static int GetMissing(ILevelWinCondition winCondition)
    {
        int missing = 0;
        for (int i = 0; i < winCondition.GetObjectivesCount(); i++)
        {
            missing += Math.Max(0, winCondition.GetObjectiveRemainingCount(i));
        }

        return missing;
    }
}
