namespace Plumora.Engine;

/// <summary>
/// A file can be busy for a moment: a virus scanner, a backup, a second window. That says nothing about what it holds, so a
/// reader waits and asks again before it gives up.
/// </summary>
public static class PatientFile
{
    private const int Attempts = 9;

    [ThreadStatic] private static Action<int>? s_pause;

    /// <summary>How this thread lets so many milliseconds pass.</summary>
    public static Action<int> Pause
    {
        get => s_pause ?? Thread.Sleep;
        set => s_pause = value;
    }

    public static T Read<T>(Func<T> read)
    {
        for (int attempt = 1; ; attempt++)
        {
            try
            {
                return read();
            }
            catch (Exception fault) when (IsBusy(fault) && attempt < Attempts)
            {
                // Two and a half seconds in all, most of them at the end.
                Pause(5 << attempt);
            }
        }
    }

    /// <summary>Windows renames no file that somebody has open, and a virus scanner opens each one that was just written.</summary>
    public static void Move(string from, string to, bool overwrite = false)
    {
        if (!OperatingSystem.IsWindows())
        {
            File.Move(from, to, overwrite);
            return;
        }

        Read(() =>
        {
            File.Move(from, to, overwrite);
            return true;
        });
    }

    public static bool IsBusy(Exception fault) =>
        fault is UnauthorizedAccessException or IOException and not (FileNotFoundException or DirectoryNotFoundException or EndOfStreamException);
}
