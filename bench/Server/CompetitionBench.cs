using Plumora.Backend.Boards;
using Plumora.Backend.Races;
using Plumora.Backend.Rivals;
using Plumora.Backend.Web;
using Plumora.Board;
using Plumora.Game.Competitions;

namespace Plumora.Bench;

internal sealed class CompetitionBench() : Command("races", """
    races             a thousand weeks of people who win 2, 5 and 10 levels a day: how many races and parties they win
    races birds       how many birds a won level of the saga brings to a party
    """)
{
    private const int Weeks = 1000, Seeds = 20;
    private const int MostBirdsOfMoves = 11;
    private const double HoursOfRace = 44, DaysOfParty = 3;

    /// <summary>In hours from the beginning of the week.</summary>
    private static readonly double[] s_races = [0, 48, 96];

    private readonly ServerSettings m_settings = new();
    private readonly Dictionary<string, BoardKind> m_kinds = Plumora.Game.Framework.Features.MakeAll<BoardKind>().ToDictionary(static kind => kind.Name);

    public override int Run(string[] args) => args switch
    {
        [] => PlayWeeks(),
        ["birds"] => MeasureBirds(),
        _ => Misused(),
    };

    private int PlayWeeks()
    {
        bool isFair = true;
        foreach (int wins in (int[])[2, 5, 10])
        {
            int league = 0, races = 0, racesWon = 0, parties = 0, partiesWon = 0;
            double hours = 0;
            for (int week = 0; week < Weeks; week++)
            {
                var start = new DateTime(2026, 1, 5, 0, 0, 0, DateTimeKind.Utc).AddDays(7 * week);
                var chance = Draws.For("player", week, wins);
                double mood = wins * Math.Exp(chance.NextNormal(0.3)) / 0.85;
                var player = new Rival(chance.Next(), 1, 1, false);
                PlayedLevel[] levels = [.. player.Play(new Habits(mood * 0.4, mood * 1.6, 0.15, 0.8), start, start.AddDays(7))];

                foreach (double hour in s_races)
                {
                    var end = start.AddHours(hour + HoursOfRace);
                    if (Find(levels, start.AddHours(hour), end) is not { } joined)
                        continue;
                    races++;
                    var (isFirst, time) = Race($"race/{wins}/{week}/{hour}", league, levels, joined, end, chance);
                    racesWon += isFirst ? 1 : 0;
                    hours += time.TotalHours;
                }

                if (Find(levels, start.AddDays(7 - DaysOfParty), start.AddDays(7)) is { } came)
                {
                    parties++;
                    partiesWon += GetPlace(m_kinds["party"], $"party/{wins}/{week}", league, levels, came, start.AddDays(7), chance) == 1 ? 1 : 0;
                }

                league = Move(league, GetPlace(m_kinds["league"], $"{wins}/{week}", league, levels, start, start.AddDays(7), chance));
            }

            double race = (double)racesWon / races, party = (double)partiesWon / parties;
            Console.WriteLine($"{wins,2} wins a day: first in {race:0.0%} of {races} races, which take {hours / races:0} hours, and in {party:0.0%} of {parties} parties");
            isFair &= race is > 0.16 and < 0.26 && party is > 0.12 and < 0.22;
        }

        return isFair ? 0 : 1;
    }

    /// <summary>People join when they come to play, a moment before their first level.</summary>
    private static DateTime? Find(PlayedLevel[] levels, DateTime from, DateTime until)
    {
        foreach (var level in levels)
        {
            if (level.Time > from && level.Time < until)
                return level.Time.AddMinutes(-2);
        }

        return null;
    }

    private int Move(int league, int place)
    {
        var (up, down) = m_kinds["league"].GetZones(m_settings, league);
        return league + (up != -1 && place <= up ? 1 : down != -1 && place >= down ? -1 : 0);
    }

    private int GetPlace(BoardKind kind, string board, int league, PlayedLevel[] levels, DateTime start, DateTime end, Draws chance)
    {
        int own = kind.Count(levels.Where(level => level.Time >= start && level.Time <= end), chance);
        return 1 + Gather(kind, board, league, start, end).Count(rival => kind.Count(rival.Levels, rival.Chance) > own);
    }

    private (bool IsFirst, TimeSpan Time) Race(string board, int league, PlayedLevel[] levels, DateTime start, DateTime end, Draws chance)
    {
        var kind = m_kinds["race"];
        int line = RaceKind.FindLine(m_settings, league);
        (PlayedLevel[] Levels, Draws Chance)[] racers = [([.. levels.Where(level => level.Time >= start && level.Time <= end)], chance), .. Gather(kind, board, league, start, end)];
        var finish = racers.Min(racer => racer.Levels.Where((_, i) => kind.Count(racer.Levels.Take(i + 1), racer.Chance) >= line).Select(static level => level.Time).FirstOrDefault(end));
        int[] points = [.. racers.Select(racer => kind.Count(racer.Levels.Where(level => level.Time <= finish), racer.Chance))];
        return (PopupGrandPrix.GetRank(points[0], points) == 1, finish - start);
    }

    private IEnumerable<(PlayedLevel[] Levels, Draws Chance)> Gather(BoardKind kind, string board, int league, DateTime start, DateTime end) =>
        m_settings.Crowd.Gather(board, kind.GetSize(m_settings, league) - 1).Select(rival =>
        {
            var draws = new Draws(rival.Seed);
            var habits = kind.GetHabits(league, ref draws);
            return (rival.Play(habits, start, end).ToArray(), draws);
        });

    /// <summary>Those that matches hatch, and those that every second of the moves left over becomes.</summary>
    private static int MeasureBirds()
    {
        string[] files = Directory.GetFiles("content/levels", "*.json").Where(static file => !LevelStore.IsList(file)).ToArray();
        var won = new List<int>();
        Parallel.ForEach(files, file =>
        {
            Log.Sink = static (_, _) => { };
            var birds = new Hatched();
            GameEvents.AddHandler(birds);
            for (int seed = 0; seed < Seeds; seed++)
            {
                var level = LevelStore.Read(file);
                var report = new LevelReport();
                birds.All.Clear();
                HeadlessPlayer.Play(level, seed, report);
                if (report.Won == 0)
                    continue;
                int left = Math.Max(level.levelParams.turns - report.MovesUsed[0], 0);
                lock (won)
                    won.Add(birds.All.Count(static bird => bird.IsCollectColorPartyToken) + Math.Min((left + 1) / 2, MostBirdsOfMoves));
            }

            GameEvents.RemoveHandler(birds);
        });
        won.Sort();
        Console.WriteLine($"{won.Count} wins: {won.Average():0.0} birds, one in ten below {won[won.Count / 10]}, half below {won[won.Count / 2]}, nine in ten below {won[won.Count * 9 / 10]}");
        return 0;
    }

    private sealed class Hatched : IGameEvents
    {
        public List<TileObject> All { get; } = [];

        public void Created(TileObject tileObject)
        {
            if (tileObject.IsHero)
                All.Add(tileObject);
        }
    }
}
