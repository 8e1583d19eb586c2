using System.Text.Json;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Economy;

/// <summary>
/// The special offers: a moment of play triggers one, it runs for its time, and after that or after a purchase it rests before it can
/// come again.
/// </summary>
public sealed partial class OfferConfig : SceneSingleton<OfferConfig, SingletonPolicyDontDestroy>
{
    private const string FileName = "offerConfig";

    private OfferData[] m_data = [];

    /// <summary>The ids of those that may run now.</summary>
    private List<string> m_availableOffers = [];

    /// <summary>New offers have arrived.</summary>
    public event Action? onOfferConfigUpdated;

    /// <summary>For authors: what arrives counts for nothing.</summary>
    public bool m_authoredDataOnly { get; set; }

    /// <summary>Offers have arrived in this run.</summary>
    public bool IsOfferConfigUpdated { get; private set; }

    public OfferData[] OfferDatas => m_data;

    public OfferData? GetOfferData(string? id) => OfferData.GetOfferData(m_data, id);

    public OfferData? GetOfferByProductIdAndType(string? productId, OfferType type) =>
        Array.Find(m_data, offer => offer.productId == productId && offer.offerType == type);

    public string GetJsonData() => JsonSerializer.Serialize(m_data, Records.Indented);

    /// <summary>Without any checks, for tools.</summary>
    public void LoadFromData(string data) => m_data = JsonSerializer.Deserialize<OfferData[]>(data, Records.Plain) ?? [];

    public void LoadDataFromAssets()
    {
        if (Hatch.Services is not { } services)
            return;
        string user = UserPrefs.CurrentUserId;
        RemoteConfigFiles.Fetch(services, FileName + ".json", text =>
        {
            Log.Info("OfferConfig data loaded from downloaded file");
            if (user == UserPrefs.CurrentUserId)
                SetData(text);
        }, message => Log.Error($"Failed to download OfferConfig data: {message} {FileName}"));
    }

    public void LoadActiveOffers()
    {
        if (Hatch.Services?.AppConfigData.ActiveOffers is { } active)
            m_availableOffers = [.. active.Keys];
    }

    public void SetData(string? json)
    {
        Log.Info("[OfferConfig.SetData]");
        if (!m_authoredDataOnly && !Read(json))
            return;
        RenewRunning();
        onOfferConfigUpdated?.Invoke();
        IsOfferConfigUpdated = true;
        Raise(TriggerPoint.Launch);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        LoadFromData(BuiltInConfig.Current.Read(FileName));
        _ = Stored;
        GameClient.OnPlayerStatusUpdate += OnPlayerStatus;
        if (Hatch.Services is not { } services)
            return;
        if (services.IsLoggedIn)
            OnAppConfigDataUpdated();
        services.onAppConfigDataUpdated += OnAppConfigDataUpdated;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Hatch.Services?.onAppConfigDataUpdated -= OnAppConfigDataUpdated;
        GameClient.OnPlayerStatusUpdate -= OnPlayerStatus;
    }

    private void OnAppConfigDataUpdated()
    {
        if (Hatch.Services is not { IsLoggedIn: true })
            return;
        LoadDataFromAssets();
        LoadActiveOffers();
    }

    /// <summary>Answers false when there was nothing to read. "null" is read, and leaves the offers as they were.</summary>
    private bool Read(string? json)
    {
        if (string.IsNullOrEmpty(json))
        {
            Log.Warning("Skipping setting OfferConfig data, empty data.");
            return false;
        }

        try
        {
            m_data = JsonSerializer.Deserialize<OfferData[]>(json, Records.Plain) ?? m_data;
            return true;
        }
        catch (JsonException)
        {
            Log.Error("Skipping setting OfferConfig data, corrupted.");
            return false;
        }
    }
}
