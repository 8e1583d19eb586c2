using Plumora.Backend.Players;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Boards;

/// <summary>Whoever joins a race or a party is given an hour of lives, which their game adds by itself: once for each.</summary>
internal sealed class JoinGiftHost : FeatureHost
{
    private const int Minutes = 60;

    public override bool Allows(Visit visit, Inventory.OperationBase operation) => IsGift(operation) && visit.Own<JoinGifts>().owed > 0;

    public override void Follow(Visit visit, Inventory.OperationBase operation)
    {
        var gifts = visit.Own<JoinGifts>();
        if (gifts.owed > 0 && IsGift(operation))
            gifts.owed--;
    }

    private static bool IsGift(Inventory.OperationBase operation) => operation is Inventory.OperationAddItem { itemType: ItemTypes.UnlimitedLives, count: Minutes };
}

/// <summary>What is kept of them for one player.</summary>
internal sealed class JoinGifts
{
    public int owed;
}
