using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Players;

/// <summary>
/// What the server does about one feature. It is found by itself and serves all players at once, so it holds nothing of any: whatever
/// it needs (records, clock, chance, content) it has from the <see cref="Visit"/>.
/// </summary>
public abstract class FeatureHost
{
    /// <summary>
    /// Nothing that it follows is counted in the game, too. When a game brings its player back, it therefore still hears of what the lost server
    /// never did.
    /// </summary>
    public virtual bool CountsAlone => false;

    /// <summary>Names the calls that it answers.</summary>
    public virtual void AddCalls(CallBook calls)
    {
    }

    /// <summary>
    /// Adds its part to what the game is told, from records of the player (<see cref="Visit.Own{T}"/>). The game's operations then work
    /// on these very objects, so a host keeps in its record what they change. Runs more than once in a visit.
    /// </summary>
    public virtual void Tell(Visit visit, PlayerStatusResponse status)
    {
    }

    /// <summary>Reads its part of what the game tells. Not called for news that later ones have overtaken.</summary>
    public virtual void Hear(Visit visit, RequestPlayerStatus.RequestData payload)
    {
    }

    /// <summary>Reads news that later ones have overtaken, or that come from another device which was without a connection.</summary>
    public virtual void HearLate(Visit visit, RequestPlayerStatus.RequestData payload)
    {
    }

    /// <summary>The server's own records were lost; takes back what the game still knows of the feature.</summary>
    public virtual void BringBack(Visit visit, PlayerStatusResponse known)
    {
    }

    /// <summary>
    /// Whether an honest game may send this now. A feature's own operations are passed over unless its host allows them, also those that are
    /// told after its end.
    /// </summary>
    public virtual bool Allows(Visit visit, Inventory.OperationBase operation) => false;

    /// <summary>Anybody's operation has been applied: a won level, a payment with its reason.</summary>
    public virtual void Follow(Visit visit, Inventory.OperationBase operation)
    {
    }

    /// <summary>
    /// Ends what is over, and leaves bundles for what is owed. After the operations, before the call. One that only asks, as for a board, ends nothing:
    /// the game may still have to tell what was done in time.
    /// </summary>
    public virtual void Close(Visit visit)
    {
    }

    /// <summary>Counts a reward itself (dice, minutes of a boost) instead of the player's items; answers whether it did.</summary>
    public virtual bool Take(Visit visit, GachaGiftItem gift) => false;

    /// <summary>A product was paid for, and what the catalogue says of it was handed out. Grants what else it stands for.</summary>
    public virtual void GrantProduct(Visit visit, string product)
    {
    }

    /// <summary>Grants what a video stands for that the game says was watched; answers whether it is one of its own.</summary>
    public virtual bool GrantVideo(Visit visit, string video) => false;

    /// <summary>The player wants to be forgotten. Their own records are gone already; here go their traces in shared ones.</summary>
    public virtual void Forget(Storage.Transaction transaction, string playerId)
    {
    }
}
