using System.Text.Json;
using Plumora.Game.Economy;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Hatchlings;

/// <summary>Remote values over the built-in ones: first those of the player's last login, then what this one brings.</summary>
public sealed partial class IslandData
{
    public string m_configFileName { get; init; } = "islandData";

    public void LoadLocalData() => RemoteConfigFiles.LoadKept(m_configFileName, ConfigureFrom, "IslandData");

    public void LoadDataFromAssets()
    {
        if (Hatch.Services is not { } services)
            return;
        string user = UserPrefs.CurrentUserId;
        RemoteConfigFiles.Fetch(services, m_configFileName + ".json", text =>
        {
            Log.Info($"IslandData config loaded: {text.Length} characters");
            if (RemoteConfigFiles.Keep(user, m_configFileName, text))
                ConfigureFrom(text);
        }, static message => Log.Warning("Failed to download IslandData config: " + message));
    }

    /// <summary>Changes what the text knows and leaves the rest as it is, whatever is missing or wrong in it.</summary>
    public void ConfigureFrom(string jsonData)
    {
        JsonElement file;
        try
        {
            file = JsonSerializer.Deserialize<JsonElement>(jsonData);
        }
        catch (JsonException)
        {
            file = default;
        }

        if (file.ValueKind != JsonValueKind.Object)
        {
            Log.Error("Skipping Island Data configuring.");
            return;
        }

        Take<Dictionary<string, JsonElement>>(file, "hatchlings", told => HatchlingCatalogue.Configure(m_hatchlingsData, told));
        Take<int>(file, "hatchlingFillerLastRoom", room => m_hatchlingFillerLastRoom = room);
        Take<HatchlingFillerOutfitReplacement[]>(file, "hatchlingFillerOutfitReplacements", rules => m_hatchlingFillerOutfitReplacements = rules);
        Take<OutfitReplacement[]>(file, "outfitReplacements", rules => m_outfitReplacements = rules);
        Take<GiftConfig.GiftBucketReward?>(file, "defaultReplacement", reward => m_defaultReplacement = reward, canBeNone: true);
    }

    private static void Take<T>(JsonElement file, string key, Action<T> take, bool canBeNone = false)
    {
        if (!file.TryGetProperty(key, out var value) || value.ValueKind == JsonValueKind.Null && !canBeNone)
        {
            Log.Error("IslandData :: the remote file lacks " + key);
            return;
        }

        try
        {
            take(value.Deserialize<T>(Records.Plain)!);
        }
        catch (JsonException fault)
        {
            Log.Error($"IslandData :: {key} can't be read: {fault.Message}");
        }
    }

    private void OnLogin()
    {
        if (Hatch.Services is not { IsLoggedIn: true })
            return;
        // The login may have changed the player.
        LoadLocalData();
        LoadDataFromAssets();
    }
}
