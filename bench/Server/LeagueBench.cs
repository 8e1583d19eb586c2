using Plumora.Board;

namespace Plumora.Bench;

internal sealed class LeagueBench() : Command("leagues", """
    leagues feathers  what a won level of the saga brings in a league
    """)
{
    private const int Feathers = 10, Seeds = 20;

    public override int Run(string[] args)
    {
        Log.Sink = static (_, _) => { };
        return args switch
        {
            ["feathers"] => MeasureFeathers(),
            _ => Misused(),
        };
    }

    /// <summary>A bird brings them when it takes off, and so do those that are left and those that leftover moves become.</summary>
    private static int MeasureFeathers()
    {
        string[] files = Directory.GetFiles("content/levels", "*.json").Where(static file => !LevelStore.IsList(file)).ToArray();
        var won = new List<int>();
        Parallel.ForEach(files, file =>
        {
            for (int seed = 0; seed < Seeds; seed++)
            {
                var level = LevelStore.Read(file);
                using var engine = HeadlessPlayer.Start(level, seed);
                var birds = new BirdCount();
                engine.Events.AddHandler(birds);
                HeadlessPlayer.PlayOn(engine);
                if (!engine.IsGameCompleted)
                    continue;
                lock (won)
                    won.Add(Feathers * (birds.Count + engine.LevelWinCondition!.RemainingTurnCount));
            }
        });
        won.Sort();
        Console.WriteLine($"{won.Count} wins: {won.Average():0} feathers, one in ten below {won[won.Count / 10]}, half below {won[won.Count / 2]}, nine in ten below {won[won.Count * 9 / 10]}");
        return 0;
    }

    private sealed class BirdCount : IGameEvents
    {
        public int Count { get; private set; }

        public void HeroLaunched(TileObject tileObject, TileObject? launcherTileObject, int launchZ)
        {
            if (tileObject.Creator != TileObject.Creators.HeroLaunching)
                Count++;
        }
    }
}
