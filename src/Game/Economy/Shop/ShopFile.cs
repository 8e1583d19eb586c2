/*
 * Holds one deserialized object for a shop singleton and replaces it whole whenever newer JSON is
 * taken. On creation the built-in text comes first and then the kept copy, if LoadKept hands one
 * to SetData, so a later source overrides an earlier one. After a login the kept copy is loaded
 * again and the file is fetched; the fetched text reaches SetData only if Keep accepts it. Text
 * that is null, empty or malformed leaves the data in SetData as it was.
 */
using System.Text.Json;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Economy;

/// <summary>
/// One of the shop's files: as it was built in, then as the player received it last, then as it arrives after a login. The last that
/// came holds.
/// </summary>
public abstract class ShopFile<T, TData> : SceneSingleton<T, SingletonPolicyDontDestroy>
    where T : ShopFile<T, TData>
    where TData : class, new()
{
    private string m_validationMessage = "";

    /// <summary>For authors: what players have received counts for nothing.</summary>
    public bool m_authoredDataOnly { get; set; }

    protected TData m_data { get; private set; } = new();

    protected abstract string FileName { get; }

    protected virtual string NoDataMessage => $"Skipping setting {typeof(T).Name}, null data.";

    public string GetJsonData() => JsonSerializer.Serialize(m_data, Records.Indented);

    /// <summary>Without any checks, for tools.</summary>
    public void LoadFromData(string data) => Take(JsonSerializer.Deserialize<TData>(data, Records.Plain) ?? new TData());

    public void SetData(string? json)
    {
        string name = typeof(T).Name;
        Log.Info($"[{name}.SetData]");
        if (string.IsNullOrEmpty(json))
        {
            Log.Warning($"Skipping setting {name}, empty data.");
            return;
        }

        try
        {
            if (JsonSerializer.Deserialize<TData>(json, Records.Plain) is { } data)
                Take(data);
            else
                Log.Warning(NoDataMessage);
        }
        catch (JsonException)
        {
            Log.Error($"Skipping setting {name}, corrupted data.");
        }
    }

    /// <summary>
    /// FindFault goes first, so the complaint about authored data shows only when the data itself
    /// has no fault. An empty message means valid.
    /// </summary>
    public ValidationResult Validate(params object[] dependencies)
    {
        m_validationMessage = FindFault() ?? (m_authoredDataOnly ? "\"Authored data only\" must be disabled" : "");
        return new ValidationResult(m_validationMessage.Length == 0, m_validationMessage);
    }

    /// <summary>The first thing that is wrong with the data, or none.</summary>
    protected abstract string? FindFault();

    /// <summary>
    /// An override has to call this one, or m_data stays at the old object.
    /// </summary>
    protected virtual void Take(TData data) => m_data = data;

    protected override void OnCreate()
    {
        base.OnCreate();
        // This way in has no catch, so malformed built-in text throws here, where SetData would
        // only log it.
        LoadFromData(BuiltInConfig.Current.Read(FileName));
        LoadKept();
        Hatch.Services?.onLogin += OnLogin;
    }

    protected override void OnDestroyed()
    {
        Hatch.Services?.onLogin -= OnLogin;
        base.OnDestroyed();
    }

    private void OnLogin()
    {
        if (Hatch.Services is not { IsLoggedIn: true } services)
            return;
        LoadKept();
        if (m_authoredDataOnly)
            return;
        // Read before the download starts, so that Keep gets the user who asked for the file, even
        // if another one is current when the answer comes.
        string user = UserPrefs.CurrentUserId;
        RemoteConfigFiles.Fetch(services, FileName + ".json", text =>
        {
            Log.Info(typeof(T).Name + " data loaded from downloaded file");
            if (RemoteConfigFiles.Keep(user, FileName, text))
                SetData(text);
        }, message => Log.Error($"Failed to download {typeof(T).Name} data: {message} {FileName}"));
    }

    private void LoadKept()
    {
        if (!m_authoredDataOnly)
            RemoteConfigFiles.LoadKept(FileName, SetData, typeof(T).Name);
    }
}
