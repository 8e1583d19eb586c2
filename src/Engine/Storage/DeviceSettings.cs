/*
 * Holds settings as text in memory: the constructor reads the file, setters change only the
 * dictionary, and Save writes it out when something has changed. Numbers pass through the text
 * methods in the invariant culture, so the file reads the same everywhere. A file that was merely
 * busy while loading blocks saving for the life of this object, while a damaged one may be
 * replaced.
 */
using System.Globalization;
using System.Text.Json;

namespace Plumora.Engine;

/// <summary>
/// Texts and numbers that every user of this device shares, kept in one file; without a path they last as long as the world.
/// </summary>
public sealed class DeviceSettings
{
    private static readonly JsonSerializerOptions s_readable = new() { WriteIndented = true };

    private readonly string? m_path;
    private readonly Dictionary<string, string> m_values = [];
    /// <summary>
    /// Cleared only after a write has succeeded, so a failed save is tried again by the next.
    /// </summary>
    private bool m_isChanged;

    /// <summary>The stored settings may be whole: nothing may take their place.</summary>
    private readonly bool m_isUnread;

    public DeviceSettings(string? path = null)
    {
        m_path = path;
        if (path == null || !File.Exists(path))
            return;
        try
        {
            using var stored = JsonDocument.Parse(PatientFile.Read(() => File.ReadAllText(path)));
            // A null is kept as empty text. A value of another kind, or a root that is no object,
            // throws InvalidOperationException, which is caught below.
            foreach (var entry in stored.RootElement.EnumerateObject())
                m_values[entry.Name] = entry.Value.GetString() ?? "";
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException or IOException or UnauthorizedAccessException)
        {
            m_isUnread = PatientFile.IsBusy(fault);
            Log.Error($"DeviceSettings :: the stored settings can't be read, {(m_isUnread ? "they stay as they are" : "starting anew")}: {fault.Message}");
        }
    }

    public bool Has(string key) => m_values.ContainsKey(key);

    public string GetText(string key, string fallback = "") => m_values.GetValueOrDefault(key, fallback);

    /// <summary>
    /// A missing key gives empty text, which is no number, so it ends at the fallback too.
    /// </summary>
    public int GetInt(string key, int fallback = 0) =>
        int.TryParse(GetText(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : fallback;

    public float GetFloat(string key, float fallback = 0) =>
        float.TryParse(GetText(key), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : fallback;

    public void SetText(string key, string value)
    {
        // Empty text under a new key looks the same as a missing one, so Has must be asked as
        // well, and before the value is stored.
        m_isChanged |= GetText(key) != value || !Has(key);
        m_values[key] = value;
    }

    public void SetInt(string key, int value) => SetText(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetText(key, value.ToString("R", CultureInfo.InvariantCulture));

    /// <summary>
    /// This operator runs its right side even when the flag is already set; with || the key would
    /// then stay.
    /// </summary>
    public void Remove(string key) => m_isChanged |= m_values.Remove(key);

    public void Clear()
    {
        m_isChanged |= m_values.Count > 0;
        m_values.Clear();
    }

    /// <summary>The file is replaced whole or not at all; answers whether everything set so far is safe.</summary>
    public bool Save()
    {
        // With nothing to write the answer is yes, even if the file couldn't be read.
        if (m_path == null || !m_isChanged)
            return true;
        if (m_isUnread)
            return false;
        try
        {
            WholeFile.Write(m_path, JsonSerializer.SerializeToUtf8Bytes(m_values, s_readable));
            m_isChanged = false;
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"DeviceSettings :: the settings can't be saved: {fault.Message}");
            return false;
        }
    }
}
