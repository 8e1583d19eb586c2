using System.IO.Compression;

namespace Plumora.Engine;

/// <summary>Content that came later than the program: a zip with files as they lie in the content folder, read in place.</summary>
public sealed class ContentArchive
{
    private readonly Dictionary<string, ZipArchiveEntry> m_entries;
    private readonly Lock m_lock = new();

    /// <summary>Throws when it isn't a whole archive. Only what lies in these folders of it is taken.</summary>
    public ContentArchive(string name, byte[] zip, IReadOnlyList<string> folders)
    {
        Name = name;
        var archive = new ZipArchive(new MemoryStream(zip));
        m_entries = archive.Entries.Where(entry => folders.Any(folder => entry.FullName.StartsWith(folder + "/", StringComparison.Ordinal)))
            .ToDictionary(static entry => entry.FullName);
    }

    public string Name { get; }

    public IReadOnlyCollection<string> Paths => m_entries.Keys;

    public bool Has(string path) => m_entries.ContainsKey(path);

    public byte[]? ReadBytes(string path)
    {
        if (!m_entries.TryGetValue(path, out var entry))
            return null;
        // Pictures are also read beside the game's own thread, and an archive gives out one file at a time.
        lock (m_lock)
        {
            using var stream = entry.Open();
            var bytes = new MemoryStream();
            stream.CopyTo(bytes);
            return bytes.ToArray();
        }
    }
}
