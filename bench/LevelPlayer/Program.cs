using Plumora.Board;
using Plumora.LevelPlayer;

int seeds = 200;
List<string> files = [];
for (int i = 0; i < args.Length; i++)
{
    if (args[i] == "--seeds" && i + 1 < args.Length && int.TryParse(args[i + 1], out int count) && count > 0)
    {
        seeds = count;
        i++;
    }
    else if (Directory.Exists(args[i]))
    {
        files.AddRange(Directory.GetFiles(args[i], "*.json").Order(StringComparer.Ordinal));
    }
    else
    {
        files.Add(args[i]);
    }
}

if (files.Count == 0)
{
    Console.Error.WriteLine("usage: LevelPlayer [--seeds 200] <level file or folder>...");
    return 2;
}

// Goals that complete would print a line each.
Log.Sink = static (severity, message) =>
{
    if (severity == LogSeverity.Error)
    {
        Console.Error.WriteLine(message);
    }
};

Console.WriteLine($"{"level",-28} {"moves",5} {"won",6} {"left",6} {"near",6} {"turns/s",9} {"median",9} {"build",9}");
bool isAnyBroken = false;
foreach (string file in files)
{
    string name = Path.GetFileNameWithoutExtension(file);
    LevelReport report = new();
    string text = File.ReadAllText(file);
    try
    {
        Level? level = null;
        for (int seed = 0; seed < seeds; seed++)
        {
            level = Level.Parse(text, name);
            if (level is not { levelParams.tileObjectWeights.Length: > 0 })
            {
                break;
            }

            HeadlessPlayer.Play(level, seed, report);
        }

        // Catalogues and other lists live beside the levels.
        if (report.Played > 0)
        {
            Console.WriteLine(report.ToString(name, level!.levelParams.turns));
        }
    }
    catch (Exception exception)
    {
        isAnyBroken = true;
        Console.WriteLine($"{name,-28} seed {report.Played}: {exception.Message}");
        Console.Error.WriteLine(exception);
    }
}

return isAnyBroken ? 1 : 0;
