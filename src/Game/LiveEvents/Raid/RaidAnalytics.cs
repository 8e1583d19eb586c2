using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

public static class RaidAnalytics
{
    extension(GameAnalytics)
    {
        /// <summary>A plain item has a type, a chest the bucket that it is filled from.</summary>
        public static void RaidShopPurchase(int itemIndex, int amount, string? itemType, string? bucketID) => GameAnalytics.Send("raid_shop_purchase", GameAnalytics.Optional(
            ("raid_shop_item_index", itemIndex), ("amount", amount), ("item_type", itemType), ("bucket_id", bucketID)));
    }
}
