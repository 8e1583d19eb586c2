using System.Runtime.InteropServices;

namespace Plumora.Engine;

/// <summary>
/// A renamed file is safe only when its folder has reached the disk too. .NET can't open a folder, the C library can; Windows
/// does it by itself.
/// </summary>
internal static partial class FolderFlush
{
    public static void Of(string path)
    {
        if (OperatingSystem.IsWindows() || Path.GetDirectoryName(Path.GetFullPath(path)) is not { } folder)
            return;
        int handle = Open(folder, 0);
        if (handle < 0)
            return;
        Flush(handle);
        Close(handle);
    }

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Open(string path, int flags);

    [LibraryImport("libc", EntryPoint = "fsync")]
    private static partial int Flush(int handle);

    [LibraryImport("libc", EntryPoint = "close")]
    private static partial int Close(int handle);
}
