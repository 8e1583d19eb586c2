using Plumora.Backend.Accounts;
using Plumora.Backend.Storage;

namespace Plumora.Backend.Shop;

/// <summary>The purchases whose goods the player has got.</summary>
internal sealed class ShopTables : ITables, IPlayerRecords
{
    public string Tables => "CREATE TABLE IF NOT EXISTS deliveries (purchase TEXT PRIMARY KEY, player TEXT NOT NULL) WITHOUT ROWID";

    public void Erase(Transaction transaction, string playerId) => transaction.Run("DELETE FROM deliveries WHERE player = $1", playerId);
}
