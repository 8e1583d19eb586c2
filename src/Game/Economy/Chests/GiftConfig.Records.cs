/*
 * Holds the shape of the gift configuration as plain classes, with Data at the root. The JSON
 * serializer fills them, so renaming a field changes the format, and since they are public fields
 * the serializer options have to include fields. Arrays may be null when the JSON leaves them out;
 * readers treat that as empty, and Validate decides which of them are required.
 */
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.Economy;

public sealed partial class GiftConfig
{
    public sealed class Data
    {
        public GiftBucket[]? buckets;
        public GachaConfig[]? gachaConfigs;
        public WelcomeBackRewards? welcomeBackRewards;
        public WelcomeBackRewardsGroup[]? welcomeBackRewardsGroups;
        public DailyRewardConfig? dailyRewardConfig;
    }

    /// <summary>
    /// Found by its id, which has to be unique: chests name buckets by it, and fallback buckets are
    /// required under fixed ids.
    /// </summary>
    public sealed class GiftBucket
    {
        public string? id;
        public GiftBucketReward[]? rewards;

        /// <summary>How likely it is that a gift holds none, one, two of the rewards, and so on.</summary>
        public int[]? amounts;

        public GiftBucketVariant[]? variants;
    }

    /// <summary>
    /// Needs an id that is unique within its bucket, and rewards of its own; Validate accepts one
    /// without amounts.
    /// </summary>
    public sealed class GiftBucketVariant
    {
        public string? id;
        public GiftBucketReward[]? rewards;
        public int[]? amounts;
    }

    /// <summary>One weighted reward of a gift.</summary>
    public sealed class GiftBucketReward
    {
        public string id = "";
        /// <summary>
        /// Has to be at least 1, or Validate rejects the bucket.
        /// </summary>
        public int weight;
        public Inventory.ItemTypes type;
        public LevelBoundInventoryItem.LevelBoundItemTypes levelBound;
        public string stringId = "";
        public OutfitInfo.Rarity2 outfitRarity;
        /// <summary>
        /// Left out of the JSON, this is Random and the area below is Any, as both have the value
        /// 0.
        /// </summary>
        public Duplication duplication;
        public OutfitArea outfitArea;
        public int min;
        public int max;
    }

    /// <summary>What a kind of key opens.</summary>
    public sealed class GachaConfig
    {
        public Inventory.ItemTypes gachaType;
        public string? bucketId;

        /// <summary>For a player's first chests of this kind, one after the other.</summary>
        public string[]? initialBucketIds;
    }

    public sealed class WelcomeBackRewards
    {
        /// <summary>Of absence.</summary>
        public int minutes;

        public GiftBucketReward[]? rewards;
    }

    public sealed class WelcomeBackRewardsGroup
    {
        public string? id;
        public WelcomeBackRewards[]? rewardLists;
    }

    public sealed class DailyRewardConfig
    {
        public bool enabled;
        public bool generous;
        /// <summary>
        /// Both minute values must be above 0 to pass Validate, so leaving one out is an error.
        /// </summary>
        public int minutesUntilNextDay;
        public int minutesUntilReset;
        public int startLevel;
        public DailyRewardCycle[]? cycles;
    }

    public sealed class DailyRewardCycle
    {
        public DailyRewardDay[]? days;
    }

    /// <summary>
    /// Seven of these make a cycle, and each needs at least one prize.
    /// </summary>
    public sealed class DailyRewardDay
    {
        public GiftBucketReward[]? prizes;
    }

    public sealed class GiftsCalendarSchema
    {
        public List<string> values = [];
    }
}
