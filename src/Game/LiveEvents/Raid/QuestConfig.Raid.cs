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

        /// <summary>So many levels of the saga come before it.</summary>
        public int fromLevel;

        public int raidTokenWeight, raidTokenPerGems;

        /// <summary>Its road borrows boards of the saga from this level on, without those that have a boss of their own.</summary>
        public int firstBoard;

        public string[]? boardsWithBoss;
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
