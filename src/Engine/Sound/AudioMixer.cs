using System.Text.Json;

namespace Plumora.Engine;

/// <summary>Named values in decibels. A value that was set holds until it is cleared; the others follow the snapshots.</summary>
public sealed class AudioMixer
{
    private const float PresetFade = 0.4f;

    private readonly Dictionary<string, float> m_values = [];
    private readonly Dictionary<string, float> m_set = [];
    private readonly Dictionary<string, Dictionary<string, float>> m_presets = [];
    private readonly Dictionary<string, float> m_activePresets = [];
    private readonly List<string> m_removedPresets = [];
    private readonly Dictionary<string, float> m_from = [];
    private readonly Dictionary<string, float> m_to = [];
    private float m_seconds;
    private float m_passed;

    public AudioMixer(string name, JsonElement data = default)
    {
        Name = name;
        if (data.ValueKind != JsonValueKind.Object)
            return;
        ReadValues(data, "parameters", m_values);
        if (data.TryGetProperty("snapshots", out var snapshots))
        {
            foreach (var snapshot in snapshots.EnumerateObject())
                Snapshots[snapshot.Name] = ReadValues(snapshot.Value);
        }

        if (data.TryGetProperty("presets", out var presets))
        {
            foreach (var preset in presets.EnumerateObject())
                m_presets[preset.Name] = ReadValues(preset.Value);
        }
    }

    public string Name { get; }

    /// <summary>Named sets of values to go to; what one leaves out stays.</summary>
    public Dictionary<string, Dictionary<string, float>> Snapshots { get; } = [];

    public bool TryGet(string parameter, out float decibels) =>
        m_set.TryGetValue(parameter, out decibels) || m_values.TryGetValue(parameter, out decibels);

    /// <summary>False when the mixer has no such parameter.</summary>
    public bool Set(string parameter, float decibels)
    {
        if (!m_values.ContainsKey(parameter))
            return false;
        m_set[parameter] = decibels;
        return true;
    }

    public bool Clear(string parameter)
    {
        m_set.Remove(parameter);
        return m_values.ContainsKey(parameter);
    }

    /// <summary>Goes to a blend of snapshots.</summary>
    public void TransitionTo(IReadOnlyList<string> snapshots, IReadOnlyList<float> weights, float seconds)
    {
        m_from.Clear();
        m_to.Clear();
        (m_seconds, m_passed) = (seconds, 0);
        float all = Math.Max(1e-6f, weights.Sum());
        foreach (var (parameter, value) in m_values)
        {
            m_from[parameter] = value;
            m_to[parameter] = 0;
            for (int i = 0; i < snapshots.Count; i++)
                m_to[parameter] += weights[i] / all * Snapshots[snapshots[i]].GetValueOrDefault(parameter, value);
        }
    }

    /// <summary>
    /// Lowers what loops for as long as the preset stays, such as music under a speaking character. What sounds once is what it makes room for.
    /// </summary>
    public bool AddPreset(string preset) => m_presets.ContainsKey(preset) && (m_activePresets.TryAdd(preset, 0) || m_removedPresets.Remove(preset));

    public void RemovePreset(string preset)
    {
        if (m_activePresets.ContainsKey(preset) && !m_removedPresets.Contains(preset))
            m_removedPresets.Add(preset);
    }

    /// <summary>What a sound of this volume is turned down by, with the master's and, where it loops, all presets.</summary>
    public float LevelOf(string volume, bool isLoop = true)
    {
        TryGet("MasterVolume", out float master);
        TryGet(volume, out float own);
        float level = master + own;
        if (!isLoop)
            return level;
        foreach (var (preset, share) in m_activePresets)
            level += share * m_presets[preset].GetValueOrDefault(volume);
        return level;
    }

    /// <summary>Fades run in game time. A preset belongs to what is heard, which plays on while the game stands still.</summary>
    internal void Step(float seconds, float gameSeconds)
    {
        if (m_to.Count > 0)
        {
            m_passed += gameSeconds;
            float t = m_seconds <= 0 ? 1 : Math.Min(1, m_passed / m_seconds);
            foreach (var (parameter, value) in m_to)
                m_values[parameter] = m_from[parameter] + t * (value - m_from[parameter]);
            if (t >= 1)
                m_to.Clear();
        }

        if (m_activePresets.Count > 0)
            StepPresets(seconds / PresetFade);
    }

    private void StepPresets(float share)
    {
        foreach (var (preset, value) in m_activePresets)
            m_activePresets[preset] = Math.Clamp(value + (m_removedPresets.Contains(preset) ? -share : share), 0, 1);
        for (int i = m_removedPresets.Count - 1; i >= 0; i--)
        {
            if (m_activePresets[m_removedPresets[i]] > 0)
                continue;
            m_activePresets.Remove(m_removedPresets[i]);
            m_removedPresets.RemoveAt(i);
        }
    }

    private static void ReadValues(JsonElement data, string name, Dictionary<string, float> into)
    {
        if (!data.TryGetProperty(name, out var values))
            return;
        foreach (var (parameter, value) in ReadValues(values))
            into[parameter] = value;
    }

    private static Dictionary<string, float> ReadValues(JsonElement data) =>
        data.EnumerateObject().ToDictionary(value => value.Name, value => value.Value.GetSingle());
}
