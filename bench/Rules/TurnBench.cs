using Plumora.Board;

namespace Plumora.Bench;

internal sealed class TurnBench() : Command("turns", """
    turns [moves]   processor time of a whole turn on a full board of 9 by 9 with five colours, in plain lines and as the game is played
    """)
{
    public override int Run(string[] args)
    {
        int moves = args is [var number] ? int.Parse(number) : 100000;
        Log.Sink = static (_, _) => { };
        Measure("plain lines", new PlainLines(CreateLevel()), moves);
        Measure("with squares and birds", new CrumbixGameLogic(CreateLevel(), 9, 9, 7), moves);
        return 0;
    }

    private static void Measure(string name, CrumbixGameLogic engine, int moves)
    {
        engine.Construct();
        engine.FinishTurn();
        Play(engine, moves / 5);
        var before = Environment.CpuUsage.TotalTime;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        Play(engine, moves);
        double microseconds = (Environment.CpuUsage.TotalTime - before).TotalMicroseconds / moves;
        Console.WriteLine($"{name,-24} {microseconds,6:0.0} µs a turn, {(GC.GetAllocatedBytesForCurrentThread() - bytes) / moves,6} bytes");
        engine.Dispose();
    }

    private static void Play(CrumbixGameLogic engine, int moves)
    {
        for (int i = 0; i < moves; i++)
        {
            var bird = engine.Grid.FirstHero;
            bool isMade = bird != null
                ? engine.TrySwitchObjects(bird.TileX, bird.TileY, bird.TileX, bird.TileY + (bird.TileY < 4 ? 1 : -1))
                : engine.Suggestion is { } move && engine.TrySwitchObjects(move.SwitchFirstX, move.SwitchFirstY, move.SwitchSecondX, move.SwitchSecondY);
            if (!isMade)
                throw new InvalidOperationException("The board offers no move.");
            engine.FinishTurn();
        }
    }

    private static Level CreateLevel()
    {
        string row = string.Join(' ', Enumerable.Repeat("?", 9));
        var level = new Level { data = BoardText.Parse(string.Join('\n', Enumerable.Repeat(row, 9))), assetName = "bench" };
        level.levelParams.turns = int.MaxValue / 2;
        level.levelParams.tileObjectWeights =
            [.. Enumerable.Range(0, 5).Select(i => new TileObjectWeight { tileObjectType = TileObject.Type.Matchable1 + i })];
        level.levelParams.objectives = [new LevelObjective { tileObjectType = TileObject.Type.Matchable1, count = int.MaxValue }];
        return level;
    }

    /// <summary>Lines only, and no birds for long ones.</summary>
    private sealed class PlainLines(Level level) : CrumbixGameLogic(level, 9, 9, 7, isSquareMatchEnabled: false)
    {
        protected override void ConstructMatchHandlers() { }
    }
}
