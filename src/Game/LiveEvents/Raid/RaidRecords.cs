/*
 * Plain records of the raid's offers, shop entries and purchase answers; strings and arrays start
 * out empty, so readers can ask for their length.
 */
using Plumora.Game.Economy;
using Plumora.Game.LiveEvents;

namespace srv;

public class RaidOfferResponse
{
    public string offerID = "";
    /// <summary>
    /// In milliseconds since the epoch.
    /// </summary>
    public long endTime;
}

public class RaidShopItemResponse
{
    /// <summary>
    /// Empty for a plain item, filled for a chest.
    /// </summary>
    public string bucketID = "";
    public GiftConfig.GiftBucketReward[] bucketRewards = [];
    public string name = "";
    public RaidShopItemChestType type;
    public GiftConfig.GiftBucketReward[] reward = [];
    public int stock;
    public int price;
    public int purchased;
}

public class BuyRaidShopItemResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}
