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

    /// <summary>The newest first. It is replaced whole, so that other threads read on meanwhile.</summary>
    private ContentArchive[] m_over = [];

    public string Root { get; } = root;

    /// <summary>The folder beside the program, or the nearest one above it while developing.</summary>
    public static ContentFiles Default { get; } = new(FindRoot());

    /// <summary>From now on the files of the archive take the place of those in the folder, and of an older archive of its name.</summary>
    public void LayOver(ContentArchive archive) => m_over = [archive, .. m_over.Where(older => older.Name != archive.Name)];

    public bool Exists(string path) => Array.Exists(m_over, archive => archive.Has(path)) || File.Exists(Full(path));

    /// <summary>The whole text of a file, or none when it is missing.</summary>
    public string? ReadText(string path)
    {
        if (ReadOver(path) is not { } bytes)
            return File.Exists(Full(path)) ? File.ReadAllText(Full(path)) : null;
        using var reader = new StreamReader(new MemoryStream(bytes));
        return reader.ReadToEnd();
    }

    public byte[]? ReadBytes(string path) => ReadOver(path) ?? (File.Exists(Full(path)) ? File.ReadAllBytes(Full(path)) : null);

    /// <summary>Paths below the content folder of all files of a kind (such as ".svg"), in alphabetical order.</summary>
    public IReadOnlyList<string> List(string folder, string ending)
    {
        string full = Full(folder);
        string[] found = Directory.Exists(full) ? Directory.GetFiles(full, "*" + ending, SearchOption.AllDirectories) : [];
        found = Array.ConvertAll(found, file => Path.GetRelativePath(Root, file).Replace('\\', '/'));
        if (m_over.Length > 0)
        {
            found = [.. m_over.SelectMany(static archive => archive.Paths).Where(path => path.StartsWith(folder + "/", StringComparison.Ordinal)
                && path.EndsWith(ending, StringComparison.Ordinal)).Union(found)];
        }

        Array.Sort(found, StringComparer.Ordinal);
        return found;
    }

    private byte[]? ReadOver(string path)
    {
        foreach (var archive in m_over)
        {
            if (archive.ReadBytes(path) is { } bytes)
                return bytes;
        }

        return null;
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
