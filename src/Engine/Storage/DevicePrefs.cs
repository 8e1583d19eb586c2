using System.Globalization;
using System.Text.Json;
using Plumora.Board;

namespace Plumora.Engine;

/// <summary>Small settings of this device, shared by all its players. Without a file they last as long as the world.</summary>
public sealed class DevicePrefs
{
    private Dictionary<string, string> m_values = [];
    private string? m_path;

    public static DevicePrefs Current => World.Current.Slot<DevicePrefs>();

    /// <summary>Reads the file, if there is one, and saves there from now on.</summary>
    public void Open(string path)
    {
        m_path = path;
        if (!File.Exists(path))
            return;
        try
        {
            m_values = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(path)) ?? [];
        }
        catch (Exception fault) when (fault is IOException or JsonException or UnauthorizedAccessException)
        {
            Log.Error($"DevicePrefs :: can't read {path}, starting with none: {fault.Message}");
        }
    }

    public bool Has(string key) => m_values.ContainsKey(key);

    public string GetString(string key, string fallback = "") => m_values.GetValueOrDefault(key, fallback);

    public int GetInt(string key, int fallback = 0) =>
        m_values.TryGetValue(key, out string? text) && int.TryParse(text, CultureInfo.InvariantCulture, out int value) ? value : fallback;

    public void SetString(string key, string value) => m_values[key] = value;

    public void SetInt(string key, int value) => m_values[key] = value.ToString(CultureInfo.InvariantCulture);

    public void Delete(string key) => m_values.Remove(key);

    /// <summary>Replaces the file whole or not at all.</summary>
    public void Save()
    {
        if (m_path == null)
            return;
        try
        {
            string aside = m_path + ".new";
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(m_path))!);
            File.WriteAllText(aside, JsonSerializer.Serialize(m_values));
            File.Move(aside, m_path, overwrite: true);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"DevicePrefs :: can't save {m_path}: {fault.Message}");
        }
    }
}
