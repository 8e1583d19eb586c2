using Plumora.Board;
using Plumora.LevelPlayer;

int seeds = 200;
int moves = 0;
string[]? wantedMoves = null;
bool isWriting = false;
bool isPrinting = false;
List<string> files = [];
for (int i = 0; i < args.Length; i++)
{
    if (args[i] == "--seeds" && i + 1 < args.Length && int.TryParse(args[i + 1], out int count) && count > 0)
    {
        seeds = count;
        i++;
    }
    else if (args[i] == "--moves" && i + 1 < args.Length && int.TryParse(args[i + 1], out moves) && moves > 0)
    {
        i++;
    }
    else if (args[i] == "--seek" && i + 1 < args.Length)
    {
        wantedMoves = args[++i].Split("; ");
    }
    else if (args[i] == "--write")
    {
        isWriting = true;
    }
    else if (args[i] == "--print")
    {
        isPrinting = true;
    }
    else if (Directory.Exists(args[i]))
    {
        files.AddRange(Directory.GetFiles(args[i]).Where(static file => Path.GetExtension(file) is ".json" or ".txt").Order(StringComparer.Ordinal));
    }
    else
    {
        files.Add(args[i]);
    }
}

files.RemoveAll(static file => Path.GetFileName(file) == LevelStore.SagaFile);
if (files.Count == 0)
{
    Console.Error.WriteLine("usage: LevelPlayer [--seeds 200] [--moves 100] [--write] [--print] <level file, map or folder>...");
    Console.Error.WriteLine("  --moves  play all levels with that many moves");
    Console.Error.WriteLine("  --write  write each map's level file, which is what the game reads");
    Console.Error.WriteLine("  --seek   find the seed with which a map starts with a lesson, such as \"Line4 3,4 > 3,3; Fly 3,3 > 3,4\"");
    Console.Error.WriteLine("  --print  show the first board of each level and its suggested move");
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

Console.WriteLine(LevelReport.Heading);
bool isAnyBroken = false;
foreach (string file in LevelStore.InPlayOrder(files))
{
    string name = Path.GetFileNameWithoutExtension(file);
    LevelReport report = new();
    try
    {
        var level = LevelStore.Read(file);
        if (isWriting)
        {
            LevelStore.Write(level, file);
        }

        if (wantedMoves != null)
        {
            Console.WriteLine($"{name}: start {HeadlessPlayer.SeekStart(level, wantedMoves)}");
        }

        if (isPrinting)
        {
            Console.WriteLine(HeadlessPlayer.PrintStart(level));
        }

        int authored = level.levelParams.turns;
        level.levelParams.turns = moves > 0 ? moves : authored;
        for (int seed = 0; seed < seeds; seed++)
        {
            HeadlessPlayer.Play(level, seed, report);
        }

        Console.WriteLine(report.ToString(name, authored));
    }
    catch (Exception exception)
    {
        isAnyBroken = true;
        Console.WriteLine($"{name,-20} seed {report.Played}: {exception.Message}");
        Console.Error.WriteLine(exception);
    }
}

return isAnyBroken ? 1 : 0;
