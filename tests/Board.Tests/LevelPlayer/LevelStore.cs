using System.Text.Json;

namespace Plumora.Board;

/// <summary>Where maps and level files lie: the maps in a folder "maps" beside the files that are made of them.</summary>
public static class LevelStore
{
    public const string SagaFile = "saga.json";

    /// <summary>A file beside the levels that only names them.</summary>
    public static bool IsList(string file) => Path.GetFileName(file) is SagaFile or "pools.json" or "seeds.json";

    public static bool IsMap(string file) => Path.GetExtension(file) == ".txt";

    public static Level Read(string file)
    {
        string text = File.ReadAllText(file);
        string name = Path.GetFileNameWithoutExtension(file);
        return IsMap(file)
            ? LevelMap.Parse(text, name)
            : Level.Parse(text, name) ?? throw new LevelException($"Level {name} is empty.");
    }

    public static void Write(Level level, string map) => File.WriteAllText(GetLevelPath(map), LevelFile.Write(level));

    /// <summary>"levels/maps/kinds/a.txt" makes "levels/kinds/a.json".</summary>
    public static string GetLevelPath(string map)
    {
        string folder = Path.GetDirectoryName(Path.GetFullPath(map))!;
        string? inner = null;
        while (Path.GetFileName(folder) != "maps")
        {
            inner = Path.Combine(Path.GetFileName(folder), inner ?? "");
            folder = Path.GetDirectoryName(folder) ?? throw new LevelException($"{map} doesn't lie in a folder \"maps\".");
        }

        return Path.Combine(Path.GetDirectoryName(folder)!, inner ?? "", Path.GetFileNameWithoutExtension(map) + ".json");
    }

    /// <summary>Levels of the saga first, then the others as they come.</summary>
    public static IEnumerable<string> InPlayOrder(IReadOnlyList<string> files)
    {
        string[] saga = FindSaga(Path.GetDirectoryName(Path.GetFullPath(files[0])));
        return files.OrderBy(file => (uint)Array.IndexOf(saga, Path.GetFileNameWithoutExtension(file)));
    }

    private static string[] FindSaga(string? folder)
    {
        for (int i = 0; i < 3 && folder != null; i++, folder = Path.GetDirectoryName(folder))
        {
            string path = Path.Combine(folder, SagaFile);
            if (File.Exists(path))
            {
                return JsonSerializer.Deserialize<string[]>(File.ReadAllText(path)) ?? [];
            }
        }

        return [];
    }
}
