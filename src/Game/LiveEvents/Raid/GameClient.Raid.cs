using Plumora.Game.LiveEvents;
using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    /// <summary>Until the server has answered, whoever tries again asks for the same purchase.</summary>
    public void BuyRaidShopItem(Action<GameRequestError, BuyRaidShopItemResponse?> handler, int itemIndex, int count) =>
        EnqueueWhenLoggedIn(() => new RequestBuyRaidShopItem(itemIndex, count), (error, response) =>
        {
            if (error == GameRequestError.NoError)
                RaidWishes.End(itemIndex);
            handler(error, response);
        });
}

internal sealed class RequestBuyRaidShopItem(int index, int count) : ClaimRequest<BuyRaidShopItemResponse>(
    $"/event/raid/buyshopitem?index={index}&count={count}", "BuyRaidShopItem", new RequestBuyRaidShopItem.BuyRaidShopItemRequestData { wish = RaidWishes.Begin(index) })
{
    public sealed class BuyRaidShopItemRequestData : RequestPlayerStatus.RequestData
    {
        public Guid wish;
    }
}
