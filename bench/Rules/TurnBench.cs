using Plumora.Board;

namespace Plumora.Bench;

internal sealed class TurnBench() : Command("turns", """
    turns                   processor time of a whole turn on a full board of 9 by 9 with five colours, in plain lines and as the game is played
    turns <levels folder>   processor time of a whole game, its level's building included, over all levels of the folder
    """)
{
    public override int Run(string[] args)
    {
        Log.Sink = static (_, _) => { };
        if (args is [var folder])
        {
            MeasureGames(folder);
            return 0;
        }

        MeasureTurns("plain lines", new PlainLines(CreateLevel()));
        MeasureTurns("with squares and birds", new CrumbixGameLogic(CreateLevel(), 9, 9, 7));
        return 0;
    }

    private static void MeasureTurns(string name, CrumbixGameLogic engine)
    {
        engine.Construct();
        engine.FinishTurn();
        Measure(name, "turn", 100000, times => Play(engine, times));
        engine.Dispose();
    }

    private static void MeasureGames(string folder)
    {
        Level[] levels = [.. Directory.GetFiles(folder, "*.json").Where(static file => !LevelStore.IsList(file)).Select(LevelStore.Read)];
        Measure("all levels", "game", 50 * levels.Length, times =>
        {
            var report = new LevelReport();
            for (int i = 0; i < times; i++)
                HeadlessPlayer.Play(levels[i % levels.Length], i / levels.Length, report);
        });
    }

    private static void Measure(string name, string unit, int times, Action<int> play)
    {
        // The first ones are slower, until the code is compiled as well as it can be.
        play(times / 5);
        var before = Environment.CpuUsage.TotalTime;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        play(times);
        double microseconds = (Environment.CpuUsage.TotalTime - before).TotalMicroseconds / times;
        Console.WriteLine($"{name,-24} {microseconds,7:0.0} µs a {unit}, {(GC.GetAllocatedBytesForCurrentThread() - bytes) / times,7} bytes");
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
