using Plumora.Engine;

namespace Lumet;

internal static class Locales
{
    /// <summary>The language that was asked for, or the one that the device is set to.</summary>
    public static string OrDevice(string? locale) =>
        string.IsNullOrEmpty(locale) ? World.Current.Slot<DeviceLocale>().Language : locale;
}
