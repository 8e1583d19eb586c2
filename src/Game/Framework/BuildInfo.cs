namespace Plumora.Game.Framework;

/// <summary>The file that tells which build this is. What it leaves out keeps these values: those of a working development build.</summary>
public sealed class BuildInfo
{
    public string buildType = "unknown";
    public string buildVersion = "0.0.0";
    public string buildRevision = "0";
    public string branch = "";
    public string gameServerType = "development";
    public string halvernBackend = "staging";
    public string halvernDistribChannel = "apple";
    public string paymentProvider = "";
    public bool cheats;
    public bool usePaymentSimulator;
    public bool adjustSandbox;
    public bool uploadAssetBundles;

    /// <summary>Where the game's servers listen. An empty address is the server in the game's own process.</summary>
    public string productionServer = "";

    public string stagingServer = "";
    public string developmentServer = "";
}
