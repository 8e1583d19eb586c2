using System.Runtime.InteropServices;

namespace Plumora.Engine;

/// <summary>The language and country that the device is set to. The runtime's own cultures are switched off, so it is asked directly.</summary>
public sealed class DeviceLocale
{
    public DeviceLocale()
    {
        string[] parts = Read().Split('.', '@')[0].Split('_', '-');
        if (parts[0].Length != 2)
            return;
        Language = parts[0].ToLowerInvariant();
        Country = parts.Length > 1 ? parts[^1].ToUpperInvariant() : Language.ToUpperInvariant();
    }

    public string Language { get; set; } = "en";
    public string Country { get; set; } = "EN";

    private static string Read()
    {
        if (OperatingSystem.IsWindows())
        {
            char[] name = new char[85];
            int length = GetUserDefaultLocaleName(name, name.Length);
            return length > 1 ? new string(name, 0, length - 1) : "";
        }

        foreach (string variable in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
        {
            if (Environment.GetEnvironmentVariable(variable) is { Length: > 0 } value)
                return value;
        }

        return "";
    }

    [DllImport("kernel32.dll", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultLocaleName([Out] char[] name, int length);
}
