using System.Diagnostics;
using Plumora.Backend.Web;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Bench;

internal sealed class ServerBench() : Command("server", """
    server          the game's server on a real disk: one long log, then many players at once, then what its start costs the game
    server alone    how long a game without a window takes to its first frame; "server together" starts its server, too
    """)
{
    private const int Operations = 500, Players = 200, Seconds = 5, Rounds = 3;
    private const double AllowedExchange = 20, AllowedVisit = 50, AllowedStart = 50;

    public override int Run(string[] args)
    {
        Log.Sink = static (_, _) => { };
        string folder = Directory.CreateTempSubdirectory("bench").FullName;
        try
        {
            return args switch
            {
                [] => MeasureAll(folder),
                ["alone"] => Start(null),
                ["together"] => Start(folder),
                _ => Misused(),
            };
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static int MeasureAll(string folder)
    {
        var server = new GameServer(new ServerSettings { Folder = folder });
        server.Start().Wait();
        double exchange = MeasureLongLog(server);
        Console.WriteLine($"a status for {Operations} operations: {exchange:0.0} ms");
        double[] visits = Enumerable.Range(0, Rounds).Select(_ => MeasureMany(server).Result).MinBy(Slowest)!;
        double visit = Slowest(visits);
        Console.WriteLine($"{Players} players, a won level each second: half within {visits[visits.Length / 2]:0.0} ms, 99 of 100 within {visit:0.0} ms");
        server.DisposeAsync().AsTask().Wait();
        double alone = FirstFrame("alone"), together = FirstFrame("together");
        Console.WriteLine($"first frame without a window: {alone:0} ms alone, {together:0} ms while the server starts");
        return exchange < AllowedExchange && visit < AllowedVisit && together - alone < AllowedStart ? 0 : 1;
    }

    /// <summary>A busy machine only ever adds time, so the quickest run is what the work takes.</summary>
    private static double MeasureLongLog(GameServer server)
    {
        var player = new BenchPlayer(server);
        return Enumerable.Range(0, 60).Min(_ =>
        {
            var log = Enumerable.Range(0, Operations).Select(static Inventory.OperationBase (i) => i % 2 == 0
                ? new Inventory.OperationBuy(Inventory.NewOutfitItem($"ch1_h{i % 3 + 1}_outfit{i % 5 + 1}"), 0, 1, ItemTypes.BirdCoin)
                : new Inventory.OperationLevel { action = "level", isComplete = true, collectedCount = 10 }).ToList();
            return player.Visit(log).Result;
        });
    }

    private static async Task<double[]> MeasureMany(GameServer server)
    {
        var players = Enumerable.Range(0, Players).Select(_ => new BenchPlayer(server)).ToList();
        foreach (var player in players)
            await player.Visit([]);
        var visits = await Task.WhenAll(players.Select(async (player, index) =>
        {
            var times = new List<double>();
            await Task.Delay(index * 1000 / Players);
            for (int second = 0; second < Seconds; second++)
            {
                double time = await player.Visit([new Inventory.OperationLevel { action = "level", isComplete = true, levelIndex = second, collectedCount = 10 }]);
                times.Add(time);
                await Task.Delay(Math.Max(1000 - (int)time, 0));
            }

            return times;
        }));
        return [.. visits.SelectMany(static times => times).Order()];
    }

    private static double Slowest(double[] visits) => visits[visits.Length * 99 / 100];

    private static int Start(string? folder)
    {
        using var world = new World();
        using var server = folder == null ? null : HomeServer.Start(folder);
        GameManagers.Spawn();
        world.Step();
        Console.WriteLine((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds);
        server?.Open();
        return 0;
    }

    private static double FirstFrame(string way) => Enumerable.Range(0, 7).Min(_ =>
    {
        using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["server", way]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        string time = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        return double.Parse(time);
    });
}
