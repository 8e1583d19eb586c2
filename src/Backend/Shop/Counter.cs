using Plumora.Backend.Players;
using Plumora.Game.Economy;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Shop;

/// <summary>Hands out what products hold, however they were paid for.</summary>
internal static class Counter
{
    private const string Sender = "shop";

    /// <summary>Answers what the player really got, gems first.</summary>
    public static ProductRewards HandOut(Visit visit, ShopConfig.IapProductInfo product)
    {
        string id = product.productId!;
        int gems = product.hardCoins;
        if (!visit.File.purchasedShopProducts.Contains(id))
        {
            gems += product.firstTimeBonusHardCoins;
            visit.File.purchasedShopProducts.Add(id);
        }

        // Each is drawn after those before it were granted, so that two outfits differ.
        var goods = (product.items ?? []).Where(static line => line.min > 0).Select(visit.Rewards.Draw);
        if (gems > 0)
            goods = goods.Prepend(new GachaGiftItem { type = ItemTypes.HardCoin, stringId = nameof(ItemTypes.HardCoin), count = gems });
        return new ProductRewards { iapProduct = id, rewards = visit.Rewards.Grant(goods, Sender) };
    }
}
