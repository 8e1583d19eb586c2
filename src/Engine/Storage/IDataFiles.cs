namespace Plumora.Engine;

/// <summary>
/// The files that the game writes for its players. Paths are whole paths with "/" between their parts. Every operation either
/// happens or throws; a written file has reached the disk when the call returns.
/// </summary>
public interface IDataFiles
{
    /// <summary>The folder that everything saved lies below.</summary>
    string Root { get; }

    /// <summary>Writing takes longer than a frame has. Then other threads may do it, one at a time.</summary>
    bool IsSlow => false;

    bool Exists(string path);

    /// <summary>Bytes in a file; 0 for a missing one.</summary>
    long Size(string path);

    bool FolderExists(string path);

    /// <summary>Files directly in a folder; none for a missing folder.</summary>
    IReadOnlyList<string> Files(string folder);

    /// <summary>Folders directly in a folder; none for a missing folder.</summary>
    IReadOnlyList<string> Folders(string folder);

    /// <summary>When a file was written last; renaming it changes nothing.</summary>
    DateTime ChangedAt(string path);

    byte[] Read(string path);

    void Write(string path, ReadOnlySpan<byte> bytes);

    /// <summary>
    /// Opens a file at its end, or a new one. Whatever is written is in the file at once, though not yet safe from a power cut. Others
    /// may read it meanwhile.
    /// </summary>
    Stream Append(string path);

    /// <summary>The file then holds these bytes, or what it held before, however the write ends. Its folder is made.</summary>
    void Replace(string path, ReadOnlySpan<byte> bytes);

    /// <summary>Renames a file; the new name must be free.</summary>
    void Move(string from, string to);

    void Delete(string path);

    void MakeFolder(string path);

    /// <summary>Renames a folder with everything in it; the new name must be free.</summary>
    void MoveFolder(string from, string to);

    void DeleteFolder(string path);

    /// <summary>Keeps others from opening a file until the holder lets go.</summary>
    IDisposable Hold(string path);
}
