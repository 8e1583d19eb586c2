using Plumora.Game.Economy;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public RaidConfig[]? raidConfigs;
    }

    public sealed class RaidConfig
    {
        public string? id;
        public int raidTokenWeight, raidTokenPerGems;
        public string? dailyOffer, weeklyOffer, unlimitedOffer;
        public RaidShopItem[]? raidShopItems;
    }

    public sealed class RaidShopItem
    {
        public string? bucketID, name;
        public RaidShopItemChestType type;
        public GiftConfig.GiftBucketReward[]? reward;
        public int stock, price;
    }
}
