using System.Runtime.InteropServices;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Which game runs on which kind of device. It names neither the machine nor whoever sits before it.</summary>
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
    ]);
}
