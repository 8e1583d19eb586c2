using System.ComponentModel;
using System.Diagnostics;
using Plumora.Engine;

namespace Lumet;

/// <summary>Opens web pages in the browser of this device: nothing else, whatever an address from outside says.</summary>
public static class Browser
{
    private const int LongestRefusalMs = 5000;

    /// <summary>Takes the address instead of the device's browser; for tests.</summary>
    public static Action<string>? Opener
    {
        get => World.Current.Slot<Holder>().Opener;
        set => World.Current.Slot<Holder>().Opener = value;
    }

    /// <summary>Whoever asks is told when nothing shows it: at once, or a moment later where the system's own opener finds that out.</summary>
    public static void Open(string? address, Action? onNoBrowser = null)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps))
        {
            HandOver(uri.AbsoluteUri, Opener, onNoBrowser);
            return;
        }

        Log.Warning("Browser :: not a web address");
        onNoBrowser?.Invoke();
    }

    /// <summary>To whatever program of the device shows this.</summary>
    internal static void HandOver(string target, Action<string>? opener, Action? onRefused)
    {
        try
        {
            if (opener != null)
            {
                opener(target);
                return;
            }

            // Windows knows the program itself; elsewhere a helper takes the target as its one argument.
            if (OperatingSystem.IsWindows())
                Process.Start(new ProcessStartInfo(target) { UseShellExecute = true })?.Dispose();
            else
                Await(Process.Start(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [target]), onRefused);
        }
        catch (Exception fault) when (fault is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            Refuse(fault.Message, onRefused);
        }
    }

    /// <summary>The helper is there on most systems, and soon says if they have nothing for this. What shows it may go on for hours.</summary>
    private static void Await(Process helper, Action? onRefused)
    {
        var handOver = Application.Handover();
        Task.Run(() =>
        {
            using (helper)
            {
                if (helper.WaitForExit(LongestRefusalMs) && helper.ExitCode is var code and not 0)
                    handOver(() => Refuse($"the system's opener ended with {code}", onRefused));
            }
        });
    }

    private static void Refuse(string why, Action? onRefused)
    {
        Log.Warning("Browser :: nothing shows this: " + why);
        onRefused?.Invoke();
    }

    private sealed class Holder
    {
        public Action<string>? Opener;
    }
}
