using System.Text.Json;
using Microsoft.Data.Sqlite;
using Plumora.Game.Player;

namespace Plumora.Backend.Storage;

/// <summary>
/// One look at what is kept, or one change of it. Whoever needs no search keeps whole records, each under its class and a key; others
/// have tables (<see cref="ITables"/>). Values stand in statements as $1, $2 and so on.
/// </summary>
public sealed class Transaction
{
    private readonly Connection m_connection;

    internal Transaction(Connection connection) => m_connection = connection;

    /// <summary>What it deletes must not be found in any file afterwards.</summary>
    public bool IsErasure { get; set; }

    /// <summary>Answers how many rows changed.</summary>
    public int Run(string sql, params ReadOnlySpan<object?> values) => m_connection.Prepare(sql, values).ExecuteNonQuery();

    /// <summary>The first value of the first row, or none.</summary>
    public T? Get<T>(string sql, params ReadOnlySpan<object?> values)
    {
        object? value = m_connection.Prepare(sql, values).ExecuteScalar();
        return value is null or DBNull ? default : (T)value;
    }

    public List<T> List<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        var list = new List<T>();
        using var rows = m_connection.Prepare(sql, values).ExecuteReader();
        while (rows.Read())
            list.Add(read(rows));
        return list;
    }

    /// <summary>A record with public fields, or none.</summary>
    public T? Find<T>(string key) where T : class
    {
        if (Get<string>("SELECT value FROM records WHERE class = $1 AND key = $2", Name<T>(), key) is not { } text)
            return null;
        try
        {
            return JsonSerializer.Deserialize<T>(text, Records.Plain) ?? throw new UnreadableRecordException(Name<T>(), key, text, null);
        }
        catch (JsonException fault)
        {
            throw new UnreadableRecordException(Name<T>(), key, text, fault);
        }
    }

    public void Keep<T>(string key, T record) where T : class => Run(
        "INSERT INTO records (class, key, value) VALUES ($1, $2, $3) ON CONFLICT (key, class) DO UPDATE SET value = excluded.value",
        Name<T>(), key, JsonSerializer.Serialize(record, Records.Plain));

    public void Drop<T>(string key) where T : class => Run("DELETE FROM records WHERE class = $1 AND key = $2", Name<T>(), key);

    /// <summary>The records of every class that have this key.</summary>
    public void DropAll(string key) => Run("DELETE FROM records WHERE key = $1", key);

    /// <summary>Records inside of hosts may be called alike.</summary>
    private static string Name<T>() => typeof(T).DeclaringType is { } outer ? outer.Name + "." + typeof(T).Name : typeof(T).Name;

    private sealed class RecordTable : ITables
    {
        public string Tables =>
            "CREATE TABLE IF NOT EXISTS records (key TEXT NOT NULL, class TEXT NOT NULL, value TEXT NOT NULL, PRIMARY KEY (key, class)) WITHOUT ROWID";
    }
}
