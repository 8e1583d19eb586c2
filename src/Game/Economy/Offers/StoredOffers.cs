using System.Text.Json;
using Plumora.Game.Player;
using OfferData = Plumora.Game.Economy.OfferConfig.OfferData;

namespace Plumora.Game.Economy;

/// <summary>What one player's offers are up to, kept in the player's own preferences. Every change is written at once.</summary>
internal sealed class StoredOffers(UserPrefs prefs)
{
    private const string KeyCachedOfferDataV2 = "SpecialOfferDataV2";
    private const string KeyOfferTriggeredV2 = "SpecialOfferTriggeredV21";
    private const string KeyOfferStartTimeV2 = "SpecialOfferStartTimeV2";
    private const string KeyOfferCooldownEndTimeV2 = "SpecialOfferCooldownEndTimeV2";

    private readonly Dictionary<string, OfferData?> m_running = Read<OfferData?>(prefs, KeyCachedOfferDataV2);
    private readonly Dictionary<string, string> m_triggered = Read<string>(prefs, KeyOfferTriggeredV2);
    private readonly Dictionary<string, long> m_starts = Read<long>(prefs, KeyOfferStartTimeV2);
    private readonly Dictionary<string, int> m_cooldowns = Read<int>(prefs, KeyOfferCooldownEndTimeV2);

    public string User { get; } = UserPrefs.CurrentUserId;

    /// <summary>As they were when they began.</summary>
    public IReadOnlyDictionary<string, OfferData?> Running => m_running;

    /// <summary>They wait until the island has time for them.</summary>
    public IReadOnlyCollection<string> Triggered => m_triggered.Keys;

    /// <summary>Seconds since 1970.</summary>
    public IReadOnlyDictionary<string, long> Starts => m_starts;

    /// <summary>When each may come again, in seconds since 1970.</summary>
    public IReadOnlyDictionary<string, int> Cooldowns => m_cooldowns;

    public bool Trigger(string id)
    {
        if (!m_triggered.TryAdd(id, id))
            return false;
        Write(KeyOfferTriggeredV2, m_triggered);
        return true;
    }

    public void Forget(string id)
    {
        if (m_triggered.Remove(id))
            Write(KeyOfferTriggeredV2, m_triggered);
    }

    public void Begin(string id, OfferData? offer, long start)
    {
        m_running[id] = offer;
        Write(KeyCachedOfferDataV2, m_running);
        m_starts[id] = start;
        Write(KeyOfferStartTimeV2, m_starts);
    }

    public void End(string id)
    {
        m_running.Remove(id);
        Write(KeyCachedOfferDataV2, m_running);
        m_starts.Remove(id);
        Write(KeyOfferStartTimeV2, m_starts);
    }

    public void Rest(string id, int end)
    {
        m_cooldowns[id] = end;
        Write(KeyOfferCooldownEndTimeV2, m_cooldowns);
    }

    public void StopResting(string id)
    {
        m_cooldowns.Remove(id);
        Write(KeyOfferCooldownEndTimeV2, m_cooldowns);
    }

    public void Reset()
    {
        m_running.Clear();
        m_triggered.Clear();
        m_starts.Clear();
        m_cooldowns.Clear();
        foreach (string key in (string[])[KeyCachedOfferDataV2, KeyOfferTriggeredV2, KeyOfferStartTimeV2, KeyOfferCooldownEndTimeV2])
            prefs.DeleteKey(key);
    }

    public void Save() => prefs.Save();

    private static Dictionary<string, T> Read<T>(UserPrefs prefs, string key)
    {
        if (prefs.GetString(key) is not { Length: > 0 } text)
            return [];
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, T>>(text, Records.Plain) ?? [];
        }
        catch (JsonException fault)
        {
            Log.Error($"StoredOffers :: {key} can't be read: {fault.Message}");
            return [];
        }
    }

    private void Write<T>(string key, Dictionary<string, T> map) => prefs.SetString(User, key, JsonSerializer.Serialize(map, Records.Plain));
}
