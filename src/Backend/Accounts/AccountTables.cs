/*
 * Gives the SQL that lays out the accounts and what belongs to them by player: networks, purchases
 * and passes.
 */
using Plumora.Backend.Storage;

namespace Plumora.Backend.Accounts;

public sealed class AccountTables : ITables
{
    /// <summary>
    /// Tables that exist are left as they are, so a column added here doesn't reach a database that
    /// has the table already. The key of networks ties a member of a network to one player, while a
    /// player may have several.
    /// </summary>
    public string Tables => """
        CREATE TABLE IF NOT EXISTS accounts (
            player TEXT PRIMARY KEY, customer TEXT UNIQUE, profile TEXT NOT NULL DEFAULT '{}', eraseAt INTEGER, isErased INTEGER NOT NULL DEFAULT 0
        ) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS accountsToErase ON accounts (eraseAt) WHERE eraseAt IS NOT NULL;
        CREATE TABLE IF NOT EXISTS networks (network TEXT NOT NULL, member TEXT NOT NULL, player TEXT NOT NULL, PRIMARY KEY (network, member)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS networksOfPlayers ON networks (player);
        CREATE TABLE IF NOT EXISTS purchases (id TEXT PRIMARY KEY, player TEXT NOT NULL, product TEXT NOT NULL, time INTEGER NOT NULL) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS purchasesOfPlayers ON purchases (player);
        CREATE TABLE IF NOT EXISTS passes (pass TEXT PRIMARY KEY, player TEXT NOT NULL, lastsUntil INTEGER NOT NULL) WITHOUT ROWID;
        """;

    public string[] Dispensable => ["passes"];
}
