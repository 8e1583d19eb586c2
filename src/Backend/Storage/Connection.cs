using Microsoft.Data.Sqlite;

namespace Plumora.Backend.Storage;

/// <summary>An open way to the file, with the statements that went over it, ready to go again.</summary>
internal sealed class Connection : IDisposable
{
    private readonly SqliteConnection m_connection;
    private readonly Dictionary<string, SqliteCommand> m_commands = [];

    /// <param name="isAlone">Nobody else gets at the file, so nothing has to be shared with them.</param>
    public Connection(string? path, bool isAlone = false)
    {
        m_connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = path ?? ":memory:",
            Pooling = false,
            Mode = path == null ? SqliteOpenMode.Memory : SqliteOpenMode.ReadWrite,
        }.ToString());
        try
        {
            m_connection.Open();
            // Whatever a game was told outlasts a power cut: it may have been paid for. The system's folder for temporary files may be full or closed, and
            // what undoes a single change would go there.
            using var settings = m_connection.CreateCommand();
            settings.CommandText = $"PRAGMA busy_timeout = 10000; PRAGMA locking_mode = {(isAlone ? "EXCLUSIVE" : "NORMAL")}; PRAGMA journal_mode = WAL; "
                + "PRAGMA synchronous = FULL; PRAGMA secure_delete = ON; PRAGMA temp_store = MEMORY";
            settings.ExecuteNonQuery();
        }
        catch
        {
            m_connection.Dispose();
            throw;
        }
    }

    /// <summary>Some faults undo everything by themselves.</summary>
    public bool IsChanging => SQLitePCL.raw.sqlite3_get_autocommit(m_connection.Handle) == 0;

    public void Begin(bool isChange) => End(isChange ? "BEGIN IMMEDIATE" : "BEGIN");

    public void Undo()
    {
        if (IsChanging)
            End("ROLLBACK");
    }

    public void End(string sql) => Prepare(sql, []).ExecuteNonQuery();

    /// <summary>Writes the whole file anew. Meanwhile a large one finds room in the system's folder at best, any other one in memory.</summary>
    public void Renew(bool isLarge)
    {
        if (isLarge)
            KeepTemporary("FILE");
        try
        {
            End("VACUUM");
        }
        finally
        {
            if (isLarge)
                KeepTemporary("MEMORY");
        }
    }

    public SqliteCommand Prepare(string sql, ReadOnlySpan<object?> values)
    {
        if (!m_commands.TryGetValue(sql, out var command))
        {
            command = m_connection.CreateCommand();
            command.CommandText = sql;
            for (int i = 0; i < values.Length; i++)
                command.Parameters.Add(new SqliteParameter("$" + (i + 1), null));
            m_commands[sql] = command;
        }

        for (int i = 0; i < values.Length; i++)
            command.Parameters[i].Value = values[i] ?? DBNull.Value;
        return command;
    }

    public void Dispose()
    {
        foreach (var command in m_commands.Values)
            command.Dispose();
        m_connection.Dispose();
    }

    /// <summary>It counts while the statement is made ready, so one that was ready before would change nothing.</summary>
    private void KeepTemporary(string place)
    {
        using var setting = m_connection.CreateCommand();
        setting.CommandText = "PRAGMA temp_store = " + place;
        setting.ExecuteNonQuery();
    }
}
