using System.Diagnostics;
using Plumora.Backend.Rivals;
using Plumora.Backend.TreasureHunt;
using Plumora.Backend.Web;
using srv;

namespace Plumora.Bench;

internal sealed class HuntBench() : Command("hunts", """
    hunts             a thousand treasure hunts of people who win 3, 5 and 10 levels a day: where they end up, and how long a board takes
    """)
{
    private const int Hunts = 1000;
    private const double MsAllowed = 1;

    public override int Run(string[] args)
    {
        if (args.Length > 0)
            return Misused();
        var settings = new ServerSettings();
        var start = new DateTime(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc);
        var hunt = new MiniEventInfo
        {
            startTime = new DateTimeOffset(start).ToUnixTimeMilliseconds(), TH_streakBonusDice = settings.Events.eventConfig!.treasureHuntConfigs![0].streakBonusDice!,
        };
        bool isFair = true;
        foreach (int wins in (int[])[3, 5, 10])
        {
            int[] places = new int[Hunts];
            long time = 0;
            for (int i = 0; i < Hunts; i++)
            {
                var player = new Rival(Draws.For("player", i, wins).Next(), 1, 1, false);
                int points = HuntRules.Play(player.Play(new Habits(wins, wins, 0, 0.78), start, start.AddDays(4)), hunt.TH_streakBonusDice, new Draws(player.Seed));
                long began = Stopwatch.GetTimestamp();
                places[i] = 1 + HuntBoard.Gather(settings.Crowd, $"hunt {i}", 0, hunt, start.AddDays(4)).Count(other => other.Score > points);
                time += Stopwatch.GetTimestamp() - began;
            }

            Array.Sort(places);
            double ms = Stopwatch.GetElapsedTime(0, time).TotalMilliseconds / Hunts;
            int good = places.Count(static place => place is >= 3 and <= 14);
            isFair &= ms < MsAllowed && (wins != 5 || good >= Hunts * 4 / 5);
            Console.WriteLine($"{wins,2} won levels a day: place {places[Hunts / 2]} ({places[Hunts / 10]} to {places[Hunts * 9 / 10]}), {good} between 3 and 14, {ms:0.00} ms a board");
        }

        return isFair ? 0 : 1;
    }
}
