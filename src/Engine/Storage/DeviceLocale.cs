/*
 * Asks the system once, in the constructor, for its language and splits the answer into language
 * and country. Read picks the source: Windows itself, or the environment variables and then, on a
 * Mac, CoreFoundation. Whatever can't be used leaves the defaults standing, so both properties
 * always start with a value.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Plumora.Engine;

/// <summary>The language and country that the device is set to. The runtime's own cultures are switched off, so it is asked directly.</summary>
public sealed class DeviceLocale
{
    private const string CoreFoundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    public DeviceLocale()
    {
        // "de_DE.UTF-8" becomes "de" and "DE". Empty text still gives one empty part, which the
        // next check turns away.
        string[] parts = Read().Split('.', '@')[0].Split('_', '-');
        // Also stops names such as "C" and "POSIX", which are no language.
        if (parts[0].Length != 2)
            return;
        Language = parts[0].ToLowerInvariant();
        // The last part, as a script may stand between: "zh-Hans-CN" gives CN. A lone "de" gives
        // DE.
        Country = parts.Length > 1 ? parts[^1].ToUpperInvariant() : Language.ToUpperInvariant();
    }

    public string Language { get; set; } = "en";
    public string Country { get; set; } = "EN";

    private static string Read()
    {
        if (OperatingSystem.IsWindows())
            return ReadFromWindows();
        // The first that isn't empty wins, in the order in which these variables overrule each
        // other.
        foreach (string variable in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
        {
            if (Environment.GetEnvironmentVariable(variable) is { Length: > 0 } value)
                return value;
        }

        return OperatingSystem.IsMacOS() ? ReadFromMac() : "";
    }

    /// <summary>The language of its menus. Formats of numbers and dates are often another country's.</summary>
    private static string ReadFromWindows()
    {
        const int ByName = 8;
        char[] names = new char[512];
        int length = names.Length;
        // The names stand one after another, each ended by a zero; the first is the preferred one.
        return GetUserPreferredUILanguages(ByName, out int count, names, ref length) && count > 0 ? new string(names, 0, Array.IndexOf(names, '\0')) : "";
    }

    /// <summary>A game that wasn't started from a terminal hears of no language there, and has to ask.</summary>
    private static string ReadFromMac()
    {
        const uint Utf8 = 0x08000100;
        nint languages = CFLocaleCopyPreferredLanguages();
        if (languages == 0)
            return "";
        byte[] name = new byte[64];
        bool isFound = CFArrayGetCount(languages) > 0 && CFStringGetCString(CFArrayGetValueAtIndex(languages, 0), name, name.Length, Utf8) != 0;
        // The list is ours to release, but its entries belong to it, so the name has to be copied
        // out before.
        CFRelease(languages);
        return isFound ? Encoding.UTF8.GetString(name, 0, Array.IndexOf(name, (byte)0)) : "";
    }

    [DllImport("kernel32.dll", CharSet = CharSet.Unicode)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static extern bool GetUserPreferredUILanguages(int flags, out int count, [Out] char[] names, ref int length);

    [DllImport(CoreFoundation)]
    private static extern nint CFLocaleCopyPreferredLanguages();

    [DllImport(CoreFoundation)]
    private static extern nint CFArrayGetCount(nint array);

    [DllImport(CoreFoundation)]
    private static extern nint CFArrayGetValueAtIndex(nint array, nint index);

    [DllImport(CoreFoundation)]
    private static extern byte CFStringGetCString(nint text, [Out] byte[] buffer, nint length, uint encoding);

    [DllImport(CoreFoundation)]
    private static extern void CFRelease(nint value);
}
