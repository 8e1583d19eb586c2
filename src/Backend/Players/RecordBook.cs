using System.Text.Json;
using Plumora.Backend.Storage;
using Plumora.Game.Player;

namespace Plumora.Backend.Players;

/// <summary>The records that were asked for in one transaction. Those that have changed are stored at its end.</summary>
internal sealed class RecordBook(Transaction transaction)
{
    private readonly Dictionary<(Type Class, string Key), Entry> m_entries = [];

    public T Get<T>(string key) where T : class, new()
    {
        if (m_entries.TryGetValue((typeof(T), key), out var known))
            return (T)known.Record;
        var record = transaction.Find<T>(key) ?? new T();
        m_entries[(typeof(T), key)] = new Entry(record, Write(record), () => transaction.Keep(key, record));
        return record;
    }

    public void Store()
    {
        foreach (var entry in m_entries.Values.Where(static entry => Write(entry.Record) != entry.Before))
            entry.Keep();
    }

    private static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), Records.Plain);

    private sealed record Entry(object Record, string Before, Action Keep);
}
