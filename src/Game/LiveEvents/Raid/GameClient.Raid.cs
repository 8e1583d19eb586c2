using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void BuyRaidShopItem(Action<GameRequestError, BuyRaidShopItemResponse?> handler, int itemIndex, int count) => EnqueueWhenLoggedIn(() => new RequestBuyRaidShopItem(itemIndex, count), handler);
}

internal sealed class RequestBuyRaidShopItem(int index, int count) : ClaimRequest<BuyRaidShopItemResponse>($"/event/raid/buyshopitem?index={index}&count={count}", "BuyRaidShopItem");
