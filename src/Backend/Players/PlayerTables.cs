using Plumora.Backend.Storage;

namespace Plumora.Backend.Players;

/// <summary>Players as they are stored, every operation that was ever applied to them, and what their calls were granted last.</summary>
internal sealed class PlayerTables : ITables
{
    public string Tables => """
        CREATE TABLE IF NOT EXISTS players (id TEXT PRIMARY KEY, file TEXT NOT NULL, items TEXT NOT NULL) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS operations (player TEXT NOT NULL, id TEXT NOT NULL, status INTEGER NOT NULL, PRIMARY KEY (player, id)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS operationsByStatus ON operations (player, status);
        CREATE TABLE IF NOT EXISTS wishes (player TEXT NOT NULL, call TEXT NOT NULL, status INTEGER NOT NULL, answer TEXT NOT NULL, PRIMARY KEY (player, call)) WITHOUT ROWID;
        """;

    /// <summary>They only keep what arrives twice from counting twice.</summary>
    public string[] Dispensable => ["operations", "wishes"];
}
