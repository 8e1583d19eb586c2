using Plumora.Backend.Storage;

namespace Plumora.Backend.Accounts;

/// <summary>A room that keeps something of players beside their accounts. It is found by itself.</summary>
public interface IPlayerRecords
{
    /// <summary>The player wants to be forgotten: nothing of them may stay.</summary>
    void Erase(Transaction transaction, string playerId);
}
