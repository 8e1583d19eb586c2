namespace Plumora.Engine;

/// <summary>Replaces a file whole or not at all: written aside, then renamed.</summary>
internal static class WholeFile
{
    /// <summary>A private file can be read by the user who owns it, and by no other.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool isPrivate = false)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string aside = path + ".new";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (isPrivate && !OperatingSystem.IsWindows())
        {
            // The rights are given to a new file only; on Windows the user's own folder gives them.
            File.Delete(aside);
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        try
        {
            using (var file = new FileStream(aside, options))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            }

            File.Move(aside, path, overwrite: true);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // On a full disk half a file would only take more room.
            File.Delete(aside);
            throw;
        }

        FolderFlush.Of(path);
    }
}
