namespace Plumora.Engine;

/// <summary>
/// Files that the user who made them can open, and no other user of the machine: whoever can read a file can also hold it, and the game would
/// wait in vain. On Windows the user's own folder gives the rights.
/// </summary>
public static class PrivateFile
{
    private const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>What is written is in the file at once. The rights are given to a new file only.</summary>
    public static FileStream Open(string path, FileMode mode, FileAccess access, FileShare share)
    {
        var options = new FileStreamOptions { Mode = mode, Access = access, Share = share, BufferSize = 0 };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = Owner;
        return new FileStream(path, options);
    }

    /// <summary>For a file that may be older than its rights.</summary>
    public static void TakeFromOthers(FileStream file)
    {
        try
        {
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(file.SafeFileHandle, Owner);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // Some disks know no rights.
        }
    }
}
