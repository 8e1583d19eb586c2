using System.Text;
using Plumora.Board;

namespace Plumora.Bench;

internal sealed class LevelStarts() : Command("starts", """
    starts <levels folder>   plays each level of the saga from a hundred starts and writes seeds.json: which of them are easy, middling and hard
    """)
{
    private const int Starts = 100;
    private const int Kept = 10;

    public override int Run(string[] args)
    {
        if (args is not [var folder] || !Directory.Exists(folder))
            return Misused();
        Log.Sink = static (_, _) => { };
        string[] files = [.. LevelStore.InPlayOrder([.. Directory.GetFiles(folder, "c_*.json")])];
        var lines = files.Select((file, index) => (Level: LevelStore.Read(file), Number: index + 1))
            // A level with a lesson has one start only.
            .Where(static entry => entry.Level.levelParams.initialSeed >= 0)
            .Select(static entry => Describe(entry.Level, entry.Number));
        File.WriteAllText(Path.Combine(folder, "seeds.json"), $"[\n{string.Join(",\n", lines)}\n]\n");
        return 0;
    }

    private static string Describe(Level level, int number)
    {
        level.levelParams.turns = 100;
        long[] seeds = [.. Enumerable.Range(0, Starts).Select(static seed => (long)seed).OrderBy(seed => MovesNeeded(level, seed))];
        var text = new StringBuilder($"  {{ \"levelNumber\": {number}, \"levelName\": \"{level.assetName}\", \"levelHash\": \"{level.levelHash}\"");
        foreach (var (name, from) in new[] { ("easy", 0), ("medium", (Starts - Kept) / 2), ("hard", Starts - Kept) })
            text.Append($", \"{name}\": [{string.Join(", ", seeds.AsSpan(from, Kept).ToArray().Order())}]");
        return text.Append(" }").ToString();
    }

    private static int MovesNeeded(Level level, long seed)
    {
        var report = new LevelReport();
        HeadlessPlayer.Play(level, seed, report);
        return report.MovesUsed is [var moves] ? moves : int.MaxValue;
    }
}
