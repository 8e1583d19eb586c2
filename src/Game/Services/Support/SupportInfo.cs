using System.Runtime.InteropServices;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>
/// Which game runs on which kind of device, and the player as the server's log calls them. The game's log has the device's own time, events and
/// servers that of UTC. It names neither the machine nor whoever sits before it.
/// </summary>
internal static class SupportInfo
{
    public static string Describe(IEnumerable<string> lastLevels) => string.Join('\n',
    [
        "-- Game --",
        $"{BuildConfig.GetServerEnv()}: {BuildConfig.GetInfo()}",
        "",
        "-- Device --",
        "Platform: " + DeviceInfo.ActiveDeviceFamily,
        $"Model: {RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores",
        "OS: " + RuntimeInformation.OSDescription,
        $"Memory: {GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20}",
        "-- Last finished levels (last one is first)--",
        string.Join(", ", lastLevels),
        "",
        $"Player: {UserPrefs.CurrentUserId}, customer {CustomerText.GetFormattedCustomerId()}",
        $"Time: {TimeZoneInfo.ConvertTime(World.Current.Time.Provider.GetUtcNow(), World.Current.Time.Provider.LocalTimeZone):yyyy-MM-dd HH:mm:ss zzz}, at the server {GameProgress.Instance?.ServerUtcNow:u}",
        "Language: " + Localizer.Instance?.CurrentLocale,
    ]);
}
