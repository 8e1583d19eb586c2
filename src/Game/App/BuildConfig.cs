namespace Plumora.Game.App;

/// <summary>What this build is.</summary>
public static class BuildConfig
{
    public static string BuildVersion { get; set; } = "0.1";
    public static string BuildRevision { get; set; } = "0";
    public static bool IsCheatsEnabled { get; set; }
}
