using Plumora.Backend.Accounts;
using Plumora.Backend.Storage;
using Plumora.Game.Framework;

namespace Plumora.Backend.Players;

/// <summary>Takes everything away that a player has left here, also in what others share.</summary>
internal sealed class PlayerEraser : IPlayerRecords
{
    private readonly FeatureHost[] m_hosts = Features.MakeAll<FeatureHost>();

    public void Erase(Transaction transaction, string playerId)
    {
        foreach (var host in m_hosts)
            host.Forget(transaction, playerId);
        transaction.DropAll(playerId);
        transaction.Run("DELETE FROM players WHERE id = $1", playerId);
        transaction.Run("DELETE FROM operations WHERE player = $1", playerId);
        transaction.Run("DELETE FROM wishes WHERE player = $1", playerId);
    }
}
