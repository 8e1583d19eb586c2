/*
 * Carries out the file operations of IDataFiles on the real disk. Paths are used as they come and
 * Root isn't put before them, so callers pass whole ones. Listings come back sorted and with
 * forward slashes. A missing folder lists as empty and a missing file has size zero, but reading
 * one throws.
 */
namespace Plumora.Engine;

/// <summary>Saved files in a folder of the disk.</summary>
public sealed class DiskFiles(string root) : IDataFiles
{
    public string Root { get; } = Path.GetFullPath(root).Replace('\\', '/').TrimEnd('/');

    public bool IsSlow => true;

    public bool Exists(string path) => File.Exists(path);

    public long Size(string path) => new FileInfo(path) is { Exists: true } file ? file.Length : 0;

    public bool FolderExists(string path) => Directory.Exists(path);

    public IReadOnlyList<string> Files(string folder) => Directory.Exists(folder) ? Named(Directory.GetFiles(folder)) : [];

    public IReadOnlyList<string> Folders(string folder) =>
        Directory.Exists(folder) ? Named(Directory.GetDirectories(folder)) : [];

    /// <summary>Also what is still being written at its end, which Windows keeps from whoever wouldn't share it.</summary>
    public byte[] Read(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        // The length is taken once: what is appended meanwhile is left out, and a file that
        // shrinks makes ReadExactly throw.
        byte[] bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }

    public void Write(string path, ReadOnlySpan<byte> bytes)
    {
        using var file = PrivateFile.Open(path, FileMode.Create, FileAccess.Write, FileShare.None);
        file.Write(bytes);
        // Returns only after the system was told to put the bytes on the disk itself.
        file.Flush(flushToDisk: true);
    }

    /// <summary>
    /// The caller owns the stream and has to close it; Read can look at the file meanwhile.
    /// </summary>
    public Stream Append(string path) => PrivateFile.Open(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete);

    public void Replace(string path, ReadOnlySpan<byte> bytes) => WholeFile.Write(path, bytes);

    public DateTime ChangedAt(string path) => File.GetLastWriteTimeUtc(path);

    public void Move(string from, string to)
    {
        PatientFile.Move(from, to);
        // Takes the new path, so it has to follow the move.
        FolderFlush.Of(to);
    }

    public void Delete(string path) => File.Delete(path);

    public void MakeFolder(string path) => Directory.CreateDirectory(path);

    public void MoveFolder(string from, string to) => Directory.Move(from, to);

    public void DeleteFolder(string path) => Directory.Delete(path, recursive: true);

    /// <summary>
    /// Nobody else can open the file until the result is disposed. It has to exist already.
    /// </summary>
    public IDisposable Hold(string path) => PatientFile.Read(() => new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None));

    /// <summary>
    /// The system promises no order, so sorting makes it the same on every machine.
    /// </summary>
    private static string[] Named(string[] found)
    {
        Array.Sort(found, StringComparer.Ordinal);
        return Array.ConvertAll(found, path => path.Replace('\\', '/'));
    }
}
