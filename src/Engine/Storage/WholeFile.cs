namespace Plumora.Engine;

/// <summary>Replaces a file whole or not at all: written aside, then renamed.</summary>
internal static class WholeFile
{
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string aside = path + ".new";
        // What a power cut left there may be open to others.
        File.Delete(aside);
        try
        {
            using (var file = PrivateFile.Open(aside, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            }

            PatientFile.Move(aside, path, overwrite: true);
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
