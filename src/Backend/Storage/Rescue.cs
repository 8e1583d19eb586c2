using Microsoft.Data.Sqlite;
using Plumora.Game.Framework;

namespace Plumora.Backend.Storage;

/// <summary>
/// Takes over from a damaged file what can still be read. Half a player would be worse than none, whom a game may bring back: all rows
/// of one owner come along, or none of them.
/// </summary>
internal sealed class Rescue : IDisposable
{
    private readonly Connection m_damaged;
    private readonly (string Name, string Owner)[] m_tables;
    private readonly HashSet<string> m_dispensable = [.. Features.MakeAll<ITables>().SelectMany(static room => room.Dispensable)];

    private Rescue(string damaged, bool isAlone, Transaction into)
    {
        m_damaged = new Connection(damaged, isAlone);
        m_tables = [.. into.List("SELECT name FROM sqlite_master WHERE type = 'table'", static row => row.GetString(0)).Select(table => (table, FindOwnerColumn(into, table)))];
    }

    /// <summary>Answers how many owners came along, and how many didn't.</summary>
    public static (int Saved, int Lost) TakeOver(string damaged, Database into)
    {
        try
        {
            return into.Change(transaction =>
            {
                using var rescue = new Rescue(damaged, into.IsAlone, transaction);
                var owners = rescue.FindOwners();
                return (owners.Count(owner => rescue.Take(owner, transaction)), owners.Count);
            }) is var (saved, all) ? (saved, all - saved) : default;
        }
        catch (SqliteException fault) when (Database.IsDamage(fault))
        {
            return default;
        }
    }

    public void Dispose() => m_damaged.Dispose();

    private static string FindOwnerColumn(Transaction transaction, string table)
    {
        var columns = transaction.List("SELECT name FROM pragma_table_info($1) ORDER BY cid", static row => row.GetString(0), table);
        return columns.Contains("player") ? "player" : columns[0];
    }

    /// <summary>From both ends of every table up to the damage: hardly anybody is named behind it alone.</summary>
    private HashSet<string> FindOwners()
    {
        var owners = new HashSet<string>();
        foreach (var (table, owner) in m_tables)
        {
            foreach (string order in (string[])["", " DESC"])
                Read($"SELECT {owner} FROM {table} ORDER BY {owner}{order}", row => owners.Add(row.GetString(0)));
        }

        return owners;
    }

    private bool Take(string owner, Transaction into)
    {
        var rows = new List<(string Statement, object?[] Values)>();
        foreach (var (table, column) in m_tables)
        {
            int before = rows.Count;
            // When it is the index that is damaged, the whole table can still be looked through.
            foreach (string sought in (string[])[column, "+" + column])
            {
                rows.RemoveRange(before, rows.Count - before);
                if (Read($"SELECT * FROM {table} WHERE {sought} = $1", row => rows.Add(Copy(table, row)), owner))
                    break;
                if (sought != column && !m_dispensable.Contains(table))
                    return false;
            }
        }

        foreach (var (statement, values) in rows)
            into.Run(statement, values);
        return true;
    }

    private static (string Statement, object?[] Values) Copy(string table, SqliteDataReader row)
    {
        var columns = Enumerable.Range(0, row.FieldCount);
        return ($"INSERT INTO {table} ({string.Join(", ", columns.Select(row.GetName))}) VALUES ({string.Join(", ", columns.Select(static column => "$" + (column + 1)))})",
            [.. columns.Select(row.GetValue)]);
    }

    /// <summary>Answers whether nothing was damaged on the way.</summary>
    private bool Read(string statement, Action<SqliteDataReader> take, params ReadOnlySpan<object?> values)
    {
        try
        {
            using var rows = m_damaged.Prepare(statement, values).ExecuteReader();
            while (rows.Read())
                take(rows);
            return true;
        }
        catch (SqliteException fault) when (Database.IsDamage(fault))
        {
            return false;
        }
    }
}
