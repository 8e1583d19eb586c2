using System.Text.Json;
using Plumora.Backend.Storage;
using Plumora.Game.Player;

namespace Plumora.Backend.Players;

/// <summary>Where players lie between their visits.</summary>
public static class Players
{
    /// <summary>None for somebody who has never been here.</summary>
    public static (PlayerFile File, List<InventoryItemBase> Items)? Find(Transaction transaction, string playerId)
    {
        var rows = transaction.List("SELECT file, items FROM players WHERE id = $1", static row => (File: row.GetString(0), Items: row.GetString(1)), playerId);
        return rows is [var row] ? (JsonSerializer.Deserialize<PlayerFile>(row.File, Records.Plain)!, Records.ReadList<InventoryItemBase>(row.Items)) : null;
    }

    internal static void Store(Visit visit)
    {
        visit.File.bundles = visit.Player.Bundles;
        visit.StoreRecords();
        visit.Transaction.Run(
            "INSERT INTO players (id, file, items) VALUES ($1, $2, $3) ON CONFLICT (id) DO UPDATE SET file = excluded.file, items = excluded.items",
            visit.PlayerId, JsonSerializer.Serialize(visit.File, Records.Plain), Records.WriteList(visit.Player.Items));
    }
}
