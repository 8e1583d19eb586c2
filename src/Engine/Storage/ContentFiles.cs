using System.Text.Json;
using System.Text.Json.Serialization;

namespace Plumora.Engine;

/// <summary>What authors made: art, figures, sounds, texts, levels and settings, by path below the content folder.</summary>
public sealed class ContentFiles(string root)
{
    /// <summary>How JSON is read that people write by hand: comments are welcome, and a name that is misspelt or stands twice is told of.</summary>
    public static readonly JsonSerializerOptions Authored = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    public string Root { get; } = root;

    /// <summary>The folder beside the program, or the nearest one above it while developing.</summary>
    public static ContentFiles Default { get; } = new(FindRoot());

    public bool Exists(string path) => File.Exists(Full(path));

    /// <summary>The whole text of a file, or none when it is missing.</summary>
    public string? ReadText(string path) => Exists(path) ? File.ReadAllText(Full(path)) : null;

    public byte[]? ReadBytes(string path) => Exists(path) ? File.ReadAllBytes(Full(path)) : null;

    /// <summary>Paths below the content folder of all files of a kind (such as ".svg"), in alphabetical order.</summary>
    public IReadOnlyList<string> List(string folder, string ending)
    {
        string full = Full(folder);
        if (!Directory.Exists(full))
            return [];
        string[] found = Directory.GetFiles(full, "*" + ending, SearchOption.AllDirectories);
        Array.Sort(found, StringComparer.Ordinal);
        return Array.ConvertAll(found, file => Path.GetRelativePath(Root, file).Replace('\\', '/'));
    }

    private string Full(string path) => Path.Combine(Root, path);

    private static string FindRoot()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
        {
            string candidate = Path.Combine(at.FullName, "content");
            if (Directory.Exists(candidate))
                return candidate;
        }

        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
