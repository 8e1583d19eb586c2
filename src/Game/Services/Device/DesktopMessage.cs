using System.ComponentModel;
using System.Diagnostics;

namespace Plumora.Game.Services;

/// <summary>One line on the desktop, under the game's name. Where the desktop has no way to show it, nothing happens.</summary>
internal static class DesktopMessage
{
    private const string Title = "Plumora";

    public static void Show(string text)
    {
        try
        {
            if (OperatingSystem.IsWindows())
                TrayMessage.Show(Title, text);
            else if (OperatingSystem.IsMacOS())
                Run("osascript", "-e", "on run texts", "-e", "display notification (item 2 of texts) with title (item 1 of texts)", "-e", "end run", Title, text);
            else
                Run("notify-send", "--app-name=" + Title, "--", Title, text);
        }
        catch (Exception fault) when (fault is Win32Exception or InvalidOperationException or PlatformNotSupportedException or DllNotFoundException or EntryPointNotFoundException)
        {
            // A desktop without messages is a quiet one.
        }
    }

    private static void Run(string program, params string[] arguments) => Process.Start(new ProcessStartInfo(program, arguments))?.Dispose();
}
