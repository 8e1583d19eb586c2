using System.Globalization;
using Plumora.Engine;
using Plumora.Game.App;

namespace Plumora.Bench;

internal sealed class PaceBench() : Command("pace", """
    pace [--games 5] [levels]   how long a player waits after each move before the next one, and on what: in all levels of the saga, or in some, such as 7 13-20 or a map; "longest" is that of a typical game
    pace turns <level> [game]   what the board does after each move
    pace slow <level> [game]    what the board plays in the longest wait, tenth of a second by tenth of a second
    """)
{
    public override int Run(string[] args)
    {
        if (args is ["slow", var slow, .. var rest])
        {
            var told = new PaceGame(slow, rest is [var wanted] ? Number(wanted) : 0, isTelling: true);
            Console.WriteLine($"{told.Waits.Max():0.0} s\n{told.Longest}");
            return 0;
        }

        if (args is ["turns", var course, .. var which])
        {
            var played = new PaceGame(course, which is [var wanted] ? Number(wanted) : 0);
            for (int i = 0; i < played.Waits.Count; i++)
                Console.WriteLine($"{played.Waits[i],4:0.0} {played.Courses[i]}");
            return 0;
        }

        int games = 5;
        if (args is ["--games", var wish, .. var levels])
            (games, args) = (Number(wish), levels);
        Console.WriteLine($"{"level",-20} median longest    ever  seconds a wait in");
        foreach (string level in args.Length > 0 ? args.SelectMany(ReadLevels) : ReadLevels($"1-{CountLevels()}"))
            Console.WriteLine(Measure(level, games));

        return 0;
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static IEnumerable<string> ReadLevels(string wanted)
    {
        string[] ends = wanted.Split('-');
        return int.TryParse(ends[0], out int first) && int.TryParse(ends[^1], out int last)
            ? Enumerable.Range(first, last - first + 1).Select(static number => $"{number}")
            : [wanted];
    }

    private static int CountLevels()
    {
        Log.Sink = static (_, _) => { };
        using var world = new World();
        GameManagers.Spawn();
        return GameManager.Instance!.Levels.LocalLevelsCount;
    }

    private static string Measure(string level, int games)
    {
        var played = new PaceGame[games];
        Parallel.For(0, games, game => played[game] = new PaceGame(level, game));
        float[] waits = [.. played.SelectMany(static game => game.Waits).Order()];
        if (waits.Length == 0)
            return $"{level} {played[0].Name} no wait at all";
        var parts = played.SelectMany(static game => game.SecondsOfStates)
            .GroupBy(static state => state.Key, static state => state.Value)
            .Select(state => (Name: state.Key, Seconds: state.Sum() / waits.Length))
            .Where(static state => state.Seconds >= 0.05)
            .OrderByDescending(static state => state.Seconds);
        float[] longest = [.. played.Select(static game => game.Waits.DefaultIfEmpty().Max()).Order()];
        string name = File.Exists(level) ? $"{played[0].Name,-20}" : $"{level,3} {played[0].Name,-16}";
        return $"{name} {waits[waits.Length / 2],6:0.0} {longest[games / 2],7:0.0} {waits[^1],7:0.0}  {string.Join(", ", parts.Select(static part => $"{part.Name} {part.Seconds:0.0}"))}";
    }
}
