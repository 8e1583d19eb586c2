using System.Diagnostics.CodeAnalysis;

namespace GameBT;

/// <summary>Named values that the nodes of a tree share. A value that changes in each frame makes no garbage.</summary>
public sealed class Blackboard
{
    private readonly Dictionary<string, Entry> m_entries = [];

    /// <summary>The value must be there, and of this type.</summary>
    public T Get<T>(string key) => ((Entry<T>)m_entries[key]).Value;

    /// <summary>False when nothing has been written there yet.</summary>
    public bool TryGet<T>(string key, [MaybeNullWhen(false)] out T value)
    {
        bool isThere = m_entries.TryGetValue(key, out var entry);
        value = isThere ? ((Entry<T>)entry!).Value : default;
        return isThere;
    }

    public void Set<T>(string key, T value)
    {
        if (m_entries.TryGetValue(key, out var entry))
            ((Entry<T>)entry).Value = value;
        else
            m_entries[key] = new Entry<T>(value);
    }

    private abstract class Entry;

    private sealed class Entry<T>(T value) : Entry
    {
        public T Value = value;
    }
}
