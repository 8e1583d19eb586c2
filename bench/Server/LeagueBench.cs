using Plumora.Backend.Boards;
using Plumora.Backend.Rivals;
using Plumora.Backend.Web;
using Plumora.Board;

namespace Plumora.Bench;

internal sealed class LeagueBench() : Command("leagues", """
    leagues           a thousand weeks of people who win 2, 5 and 10 levels a day: where they end up, and how often they are first
    leagues feathers  what a won level of the saga brings in a league
    """)
{
    private const int Feathers = 10, Seeds = 20;

    public override int Run(string[] args)
    {
        return args switch
        {
            [] => PlayWeeks(),
            ["feathers"] => MeasureFeathers(),
            _ => Misused(),
        };
    }

    private static int PlayWeeks()
    {
        const int Weeks = 1000;
        var settings = new ServerSettings();
        var kind = Plumora.Game.Framework.Features.MakeAll<BoardKind>().Single(static kind => kind.Name == "league");
        bool isFair = true;
        foreach (int wins in (int[])[2, 5, 10])
        {
            int[] inLeague = new int[7];
            int league = 0, first = 0;
            long slowest = 0;
            for (int week = 0; week < Weeks; week++)
            {
                var start = new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc).AddDays(7 * week);
                var chance = Draws.For("player", week, wins);
                double mood = wins * Math.Exp(chance.NextNormal(0.3)) / 0.85;
                int own = kind.Count(new Rival(chance.Next(), 1, 1, false).Play(new Habits(mood * 0.4, mood * 1.6, 0.15, 0.8), start, start.AddDays(7)), chance);
                long began = System.Diagnostics.Stopwatch.GetTimestamp();
                int size = kind.GetSize(settings, league);
                int place = 1 + settings.Crowd.Gather($"{wins}/{week}", size - 1).Count(rival =>
                {
                    var draws = new Draws(rival.Seed);
                    return kind.Count(rival.Play(kind.GetHabits(league, ref draws), start, start.AddDays(7)), draws) > own;
                });
                slowest = week == 0 ? 0 : slowest + System.Diagnostics.Stopwatch.GetTimestamp() - began;
                inLeague[league]++;
                first += place == 1 ? 1 : 0;
                var (up, down) = kind.GetZones(settings, league);
                league += up != -1 && place <= up ? 1 : down != -1 && place >= down ? -1 : 0;
            }

            double time = slowest * 1000.0 / System.Diagnostics.Stopwatch.Frequency / (Weeks - 1);
            Console.WriteLine($"{wins,2} wins a day: first in {first * 100.0 / Weeks:0.0}% of weeks; weeks in each league {string.Join(' ', inLeague)}; a board takes {time:0.00} ms");
            isFair &= first is > Weeks / 25 and < Weeks / 5 && time < 1;
        }

        return isFair ? 0 : 1;
    }

    /// <summary>A bird brings them when it takes off, and so do those that are left and those that leftover moves become.</summary>
    private static int MeasureFeathers()
    {
        string[] files = Directory.GetFiles("content/levels", "*.json").Where(static file => !LevelStore.IsList(file)).ToArray();
        var won = new List<int>();
        Parallel.ForEach(files, file =>
        {
            Log.Sink = static (_, _) => { };
            var birds = new BirdCount();
            GameEvents.AddHandler(birds);
            for (int seed = 0; seed < Seeds; seed++)
            {
                var level = LevelStore.Read(file);
                var report = new LevelReport();
                int before = birds.Count;
                HeadlessPlayer.Play(level, seed, report);
                if (report.Won == 0)
                    continue;
                lock (won)
                    won.Add(Feathers * (birds.Count - before + Math.Max(level.levelParams.turns - report.MovesUsed[0], 0)));
            }

            GameEvents.RemoveHandler(birds);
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
