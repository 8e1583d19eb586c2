using Plumora.Game.Economy;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public SuperStreakConfig[]? superStreakConfigs;
    }

    public sealed class SuperStreakConfig
    {
        public string? id;
        public SuperStreakBenefit[]? streakRewards;
        public SuperStreakBenefit? streakRewardsRepeat;
        public bool isSocial;
    }

    public sealed class SuperStreakBenefit
    {
        public int streakMilestone;
        public Inventory.ItemTypes[]? boosters;
        public GiftConfig.GiftBucketReward[]? oneTimeRewards;
    }

    public sealed class SuperStreakReward
    {
        public Inventory.ItemTypes type;
        public int count;
    }
}
