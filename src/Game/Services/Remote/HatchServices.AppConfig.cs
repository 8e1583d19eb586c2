using System.Text;
using System.Text.Json;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>The remote configuration: the copy of the last time at once, a fresh one with every login.</summary>
public sealed partial class HatchServices
{
    private const string AppConfigFile = "/appConfig.json";

    private bool m_isFetchingAppConfig;

    public event Action? onAppConfigDataUpdated;

    public event Action? onAppConfigReceivedFromLumet;

    public event Action? onAppConfigFailedFromLumet;

    public HatchAppConfigData AppConfigData { get; private set; } = new();

    public void SetAppConfigData(string? json)
    {
        Log.Info("Set Hatch AppConfig: \n" + json);
        if (string.IsNullOrEmpty(json))
        {
            Log.Warning("Skipping setting appconfig, data is empty");
            return;
        }

        HatchAppConfigData? data;
        try
        {
            data = JsonSerializer.Deserialize<HatchAppConfigData>(json, Records.Plain);
        }
        catch (JsonException)
        {
            Log.Error("Skipping setting appconfig, data is corrupted");
            return;
        }

        if (data == null)
        {
            Log.Warning("Skipping setting appconfig, data is null");
            return;
        }

        data.ActiveOffers ??= [];
        AppConfigData = data;
        Raise(onAppConfigDataUpdated);
    }

    public void LoadLocalAppConfigData()
    {
        Log.Info("LoadLocalAppConfigData");
        AppConfigData.Reset();
        if (UserPrefs.Instance is not { } prefs || !World.Data.Exists(prefs.UserDataPath + AppConfigFile))
            return;
        try
        {
            SetAppConfigData(Encoding.UTF8.GetString(World.Data.Read(prefs.UserDataPath + AppConfigFile)));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning("HatchServices :: the kept app configuration can't be read: " + fault.Message);
        }
    }

    public void LoadAppConfigData()
    {
        LoadLocalAppConfigData();
        string user = UserPrefs.CurrentUserId;
        if (!IsLoggedIn || AppConfig == null)
            return;
        m_isFetchingAppConfig = true;
        if (string.IsNullOrEmpty(GetAccesToken()))
            Log.Error("AccessToken is null before AppConfiguration.Fetch");
        Log.Info("Fetching AppConfig from Lumet...");
        AppConfig.Fetch(text =>
        {
            m_isFetchingAppConfig = false;
            Log.Info("Fetch AppConfig from Lumet success!");
            KeepAppConfig(user, text);
            if (user != UserPrefs.CurrentUserId)
                return;
            SetAppConfigData(text);
            Raise(onAppConfigReceivedFromLumet);
        }, (code, message) =>
        {
            m_isFetchingAppConfig = false;
            Log.Error($"Failed to Fetch Hatch AppConfig err={code}. {message}");
            Raise(onAppConfigFailedFromLumet);
        });
    }

    private void KeepAppConfig(string user, string text)
    {
        // A guest who has become an account meanwhile has no folder any more.
        if (UserPrefs.Instance is not { } prefs || !World.Data.FolderExists(prefs.GetUserDataPath(user)))
            return;
        try
        {
            World.Data.Replace(prefs.GetUserDataPath(user) + AppConfigFile, Encoding.UTF8.GetBytes(text));
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning("HatchServices :: the app configuration can't be kept: " + fault.Message);
        }
    }
}
