using System.Text.Json;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>What this build is, and which servers it talks to. Testers' builds let the device's settings overrule some of it.</summary>
public static class BuildConfig
{
    private const string Development = "development";
    private const string Production = "production";
    private const string KeyServerType = "DebugGameServerType";
    private const string KeyServerEnv = "DebugGameServerEnv";
    private const string KeyVersion = "DebugCheatVersion";

    public static string BuildType => Info.buildType;

    public static string BuildVersion => IsCheatsEnabled && Settings.GetText(KeyVersion) is { Length: > 0 } version ? version : Info.buildVersion;

    public static string BuildRevision => Info.buildRevision;

    public static string GameServerType => DebugServerType switch
    {
        0 => Info.gameServerType,
        1 => Development,
        _ => Production,
    };

    /// <summary>Empty for the server in the game's own process.</summary>
    public static string GameServerUrl => GetGameServerUrlByType(GameServerType == Development);

    /// <summary>0 for the developers' own server, 1 for the one where a release is tried out.</summary>
    public static int DevelopmentServerType
    {
        get => IsCheatsEnabled ? Settings.GetInt(KeyServerEnv, Read.DevelopmentServerType) : Read.DevelopmentServerType;
        set => Read.DevelopmentServerType = value;
    }

    /// <summary>Which services this build talks to: "production", "staging", or any other name for those of tests and of the own machine.</summary>
    public static string HalvernBackend => Info.halvernBackend;

    /// <summary>Where this build is handed out; chooses store links and forced updates.</summary>
    public static string HalvernDistribChannel => Info.halvernDistribChannel;

    public static string PaymentProvider => Info.usePaymentSimulator ? "Simulator" : Info.paymentProvider;

    public static bool AdjustSandbox => Info.adjustSandbox;

    public static bool IsUploadAssetBundles => Info.uploadAssetBundles;

    /// <summary>The build is for testers: so says its file, or the program was started that way.</summary>
    public static bool IsCheatsEnabled
    {
        get => Read.IsCheatsEnabled;
        set => Read.IsCheatsEnabled = value;
    }

    private static Values Read => World.Current.Slot<Values>();

    private static BuildInfo Info => Read.Info;

    private static DeviceSettings Settings => World.Current.Settings;

    private static int DebugServerType => IsCheatsEnabled ? Settings.GetInt(KeyServerType) : 0;

    public static string GetGameServerUrlByType(bool isDevelopment) =>
        !isDevelopment ? Info.productionServer : DevelopmentServerType != 0 ? Info.stagingServer : Info.developmentServer;

    /// <summary>A short name for the server in use.</summary>
    public static string GetServerEnv() => GameServerType != Development ? "PRD" : DevelopmentServerType == 0 ? "DEV" : "STG";

    /// <summary>One line for whoever looks for a fault.</summary>
    public static string GetInfo() => $"{BuildVersion}.{BuildRevision} {BuildType} GS({GameServerType}) .NET {Environment.Version} ";

    public static void SetDebugCheatVersionPart(int partIndex, string part)
    {
        string[] parts = BuildVersion.Split('.');
        parts[partIndex] = part;
        Settings.SetText(KeyVersion, string.Join('.', parts));
    }

    public static void SetDebugGameServerType(bool isDevelopment) => Settings.SetInt(KeyServerType, isDevelopment ? 1 : 2);

    public static void SwitchDebugGameServerEnv()
    {
        DevelopmentServerType = 1 - DevelopmentServerType;
        Settings.SetInt(KeyServerEnv, Read.DevelopmentServerType);
    }

    private sealed class Values
    {
        private static readonly JsonSerializerOptions s_authored = new(ContentFiles.Authored) { IncludeFields = true };

        public readonly BuildInfo Info = new();
        public int DevelopmentServerType = 1;
        public bool IsCheatsEnabled;

        public Values()
        {
            if (World.Current.Content.ReadText("settings/gameConfig.json") is { } text)
                Info = JsonSerializer.Deserialize<BuildInfo>(text, s_authored)!;
            else
                Log.Info("[BuildConfig]: gameConfig textAsset is missing");
            IsCheatsEnabled = Info.cheats || LaunchOptions.Has("--cheats");
        }
    }
}
