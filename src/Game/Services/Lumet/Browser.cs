using System.ComponentModel;
using System.Diagnostics;
using Plumora.Engine;

namespace Lumet;

/// <summary>Opens web pages in the browser of this device: nothing else, whatever an address from outside says.</summary>
public static class Browser
{
    private const int LongestRefusalMs = 1000;

    /// <summary>Takes the address instead of the device's browser; for tests.</summary>
    public static Action<string>? Opener
    {
        get => World.Current.Slot<Holder>().Opener;
        set => World.Current.Slot<Holder>().Opener = value;
    }

    /// <summary>Answers whether this is a web address that was handed over.</summary>
    public static bool Open(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || (uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps))
        {
            Log.Warning("Browser :: not a web address");
            return false;
        }

        return HandOver(uri.AbsoluteUri, Opener);
    }

    /// <summary>To whatever program of the device shows this.</summary>
    internal static bool HandOver(string target, Action<string>? opener = null)
    {
        try
        {
            if (opener != null)
            {
                opener(target);
                return true;
            }

            // Windows knows the program itself; elsewhere a helper takes the target as its one argument.
            var start = OperatingSystem.IsWindows()
                ? new ProcessStartInfo(target) { UseShellExecute = true }
                : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [target]);
            using var helper = Process.Start(start);
            // It is there on most systems, and says within a moment that they have nothing for this. What shows it may go on for hours.
            if (OperatingSystem.IsWindows() || helper?.WaitForExit(LongestRefusalMs) != true || helper.ExitCode == 0)
                return true;
            Log.Warning($"Browser :: nothing shows this: {start.FileName} ended with {helper.ExitCode}");
            return false;
        }
        catch (Exception fault) when (fault is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            Log.Warning("Browser :: nothing shows this: " + fault.Message);
            return false;
        }
    }

    private sealed class Holder
    {
        public Action<string>? Opener;
    }
}
