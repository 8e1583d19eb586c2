using System.Globalization;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;

namespace Plumora.Bench;

internal sealed class PaceBench() : Command("pace", """
    pace [--games 5] [levels]   how long a player waits after each move before the next one, and on what: in all levels of the saga, or in some, such as 7 13-20
    pace turns N [game]         what the board does after each move of level N
    pace slow N [game]          what the board plays in the longest wait of level N, tenth of a second by tenth of a second
    """)
{
    public override int Run(string[] args)
    {
        if (args is ["slow", var slow, .. var rest])
        {
            var told = new PaceGame(Number(slow) - 1, rest is [var wanted] ? Number(wanted) : 0, isTelling: true);
            Console.WriteLine($"{told.Waits.Max():0.0} s\n{told.Longest}");
            return 0;
        }

        if (args is ["turns", var course, .. var which])
        {
            var played = new PaceGame(Number(course) - 1, which is [var wanted] ? Number(wanted) : 0);
            for (int i = 0; i < played.Waits.Count; i++)
                Console.WriteLine($"{played.Waits[i],4:0.0} {played.Courses[i]}");
            return 0;
        }

        int games = 5;
        if (args is ["--games", var wish, .. var levels])
            (games, args) = (Number(wish), levels);
        Console.WriteLine($"{"level",-20} median longest  seconds a wait in");
        int count = CountLevels();
        foreach (int number in args.Length > 0 ? args.SelectMany(ReadLevels) : Enumerable.Range(1, count))
        {
            if (number >= 1 && number <= count)
                Console.WriteLine($"{number,3} {Measure(number - 1, games)}");
        }

        return 0;
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static IEnumerable<int> ReadLevels(string range)
    {
        int[] ends = Array.ConvertAll(range.Split('-'), Number);
        return Enumerable.Range(ends[0], ends[^1] - ends[0] + 1);
    }

    private static int CountLevels()
    {
        Log.Sink = static (_, _) => { };
        using var world = new World();
        GameManagers.Spawn();
        return GameManager.Instance!.Levels.LocalLevelsCount;
    }

    private static string Measure(int levelIndex, int games)
    {
        var played = new PaceGame[games];
        Parallel.For(0, games, game => played[game] = new PaceGame(levelIndex, game));
        float[] waits = [.. played.SelectMany(static game => game.Waits).Order()];
        if (waits.Length == 0)
            return $"{played[0].Name,-16} no wait at all";
        var parts = played.SelectMany(static game => game.SecondsOfStates)
            .GroupBy(static state => state.Key, static state => state.Value)
            .Select(state => (Name: state.Key, Seconds: state.Sum() / waits.Length))
            .Where(static state => state.Seconds >= 0.05)
            .OrderByDescending(static state => state.Seconds);
        return $"{played[0].Name,-16} {waits[waits.Length / 2],6:0.0} {waits[^1],7:0.0}  {string.Join(", ", parts.Select(static part => $"{part.Name} {part.Seconds:0.0}"))}";
    }
}
