using System.Text.Json;

namespace Plumora.Game.Services;

/// <summary>What the services switch on and off from afar.</summary>
public sealed class HatchAppConfigData
{
    /// <summary>The offers that may run now, by their ids.</summary>
    public Dictionary<string, JsonElement> ActiveOffers = [];

    /// <summary>How often the news may open by themselves.</summary>
    public int ForceShowNewsfeedXTimes;

    public bool ATT_IsEnabled = true;
    public bool TCF_IsEnabled = true;

    public void Reset()
    {
        Log.Info("Reset Hatch AppConfig");
        ActiveOffers.Clear();
        ForceShowNewsfeedXTimes = 0;
        ATT_IsEnabled = TCF_IsEnabled = true;
    }
}
