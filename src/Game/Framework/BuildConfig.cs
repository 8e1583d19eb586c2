using System.Text.Json;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>What this build is: version, revision, and whether it carries the cheats of its developers.</summary>
public static class BuildConfig
{
    public static string BuildVersion => World.Current.Slot<Values>().Version;
    public static string BuildRevision => World.Current.Slot<Values>().Revision;

    /// <summary>Where this build is handed out; chooses store links and forced updates.</summary>
    public static string HalvernDistribChannel => World.Current.Slot<Values>().Channel;

    public static string HalvernBackend => "home";

    public static bool IsCheatsEnabled
    {
        get => World.Current.Slot<Values>().Cheats;
        set => World.Current.Slot<Values>().Cheats = value;
    }

    private sealed class Values
    {
        public readonly string Version = "1.0.0";
        public readonly string Revision = "0";
        public readonly string Channel = "desktop";
        public bool Cheats = LaunchOptions.Has("--cheats");

        public Values()
        {
            if (World.Current.Content.ReadText("settings/build.json") is not { } text)
                return;
            using var data = JsonDocument.Parse(text);
            Version = data.RootElement.GetProperty("version").GetString()!;
            Revision = data.RootElement.GetProperty("revision").GetString()!;
            Cheats |= data.RootElement.GetProperty("cheats").GetBoolean();
            if (data.RootElement.TryGetProperty("channel", out var channel))
                Channel = channel.GetString()!;
        }
    }
}
