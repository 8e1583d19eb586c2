using Plumora.Game.Economy;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public TreasureHuntConfig[]? treasureHuntConfigs;
    }

    public sealed class TreasureHuntConfig
    {
        public string? id;
        public int[]? streakBonusDice;
        public GiftConfig.GiftBucketReward[]? roadRewardList;
        public int chestDuration;
        public GiftConfig.GiftBucketReward[]? chestRewardPool;
        public int chestGemPrice;
        public string? chestOfferProductID;
        public int leaderboardScope;
        public ServerConfig.LeaderboardTierConfig[]? prizeTiers;
    }
}
