using Plumora.Game.Economy;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public CollectEventConfig[]? collectConfigs;
    }

    public sealed class CollectEventConfig
    {
        public string? id;
        public int tokenWeight, tokenValue;
        public RewardTier[]? tiers;
        public RewardTier? bonusTier;
    }

    public sealed class RewardTier
    {
        public string? bucketId;
        public ChestType chest;
        public int tokens;
        public GiftConfig.GiftBucketReward[]? rewards;
    }

    public enum ChestType
    {
        Cheap = 0,
        Normal = 1,
        Premium = 2,
        Royal = 3,
    }
}
