using System.Runtime.CompilerServices;

namespace Plumora.Engine;

/// <summary>Saved files that last as long as this object: what a world has until the program gives it a folder.</summary>
public sealed class MemoryFiles(string root = "/data") : IDataFiles
{
    private readonly SortedDictionary<string, byte[]> m_files = new(StringComparer.Ordinal);
    private readonly SortedSet<string> m_folders = new(StringComparer.Ordinal);

    /// <summary>Each write is later than the one before, and a renamed file keeps its bytes and so its time.</summary>
    private readonly ConditionalWeakTable<byte[], object> m_times = [];
    private long m_writes;

    public string Root { get; } = root;

    public bool Exists(string path) => m_files.ContainsKey(path);

    public long Size(string path) => m_files.TryGetValue(path, out byte[]? bytes) ? bytes.Length : 0;

    public bool FolderExists(string path) => m_folders.Contains(path);

    public IReadOnlyList<string> Files(string folder) => [.. m_files.Keys.Where(path => Folder(path) == folder)];

    public IReadOnlyList<string> Folders(string folder) => [.. m_folders.Where(path => Folder(path) == folder)];

    public DateTime ChangedAt(string path) => m_times.TryGetValue(Find(path), out object? time) ? (DateTime)time : default;

    public byte[] Read(string path) => (byte[])Find(path).Clone();

    public void Write(string path, ReadOnlySpan<byte> bytes)
    {
        if (!m_folders.Contains(Folder(path)))
            throw new DirectoryNotFoundException("No folder for " + path);
        byte[] written = bytes.ToArray();
        m_files[path] = written;
        m_times.AddOrUpdate(written, new DateTime(++m_writes));
    }

    public Stream Append(string path)
    {
        if (!Exists(path))
            Write(path, []);
        return new Tail(this, path);
    }

    public void Replace(string path, ReadOnlySpan<byte> bytes)
    {
        MakeFolder(Folder(path));
        Write(path, bytes);
    }

    public void Move(string from, string to)
    {
        byte[] bytes = Find(from);
        if (m_files.ContainsKey(to))
            throw new IOException("There is a file already: " + to);
        m_files.Remove(from);
        m_files[to] = bytes;
    }

    public void Delete(string path) => m_files.Remove(path);

    public void MakeFolder(string path)
    {
        for (string at = path; at.Length > 0 && m_folders.Add(at);)
            at = Folder(at);
    }

    public void MoveFolder(string from, string to)
    {
        if (!m_folders.Contains(from))
            throw new DirectoryNotFoundException("No folder " + from);
        if (m_folders.Contains(to))
            throw new IOException("There is a folder already: " + to);
        foreach (string folder in m_folders.Where(path => IsWithin(path, from)).ToList())
        {
            m_folders.Remove(folder);
            m_folders.Add(to + folder[from.Length..]);
        }

        foreach (string file in m_files.Keys.Where(path => IsWithin(path, from)).ToList())
        {
            m_files.Remove(file, out byte[]? bytes);
            m_files[to + file[from.Length..]] = bytes!;
        }
    }

    public void DeleteFolder(string path)
    {
        if (!m_folders.Contains(path))
            throw new DirectoryNotFoundException("No folder " + path);
        m_folders.RemoveWhere(folder => IsWithin(folder, path));
        foreach (string file in m_files.Keys.Where(file => IsWithin(file, path)).ToList())
            m_files.Remove(file);
    }

    public IDisposable Hold(string path)
    {
        Find(path);
        return new Nothing();
    }

    private byte[] Find(string path) =>
        m_files.TryGetValue(path, out byte[]? bytes) ? bytes : throw new FileNotFoundException("No file " + path);

    private static bool IsWithin(string path, string folder) =>
        path.StartsWith(folder, StringComparison.Ordinal) && (path.Length == folder.Length || path[folder.Length] == '/');

    private static string Folder(string path) => path[..Math.Max(path.LastIndexOf('/'), 0)];

    private sealed class Tail(MemoryFiles files, string path) : MemoryStream
    {
        public override void Write(byte[] buffer, int offset, int count) => Write(buffer.AsSpan(offset, count));

        public override void Write(ReadOnlySpan<byte> buffer) => files.Write(path, [.. files.Find(path), .. buffer]);
    }

    private sealed class Nothing : IDisposable
    {
        public void Dispose() { }
    }
}
