using Plumora.Game.Competitions;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Economy;

/// <summary>Turns every kind of configured reward into the one record that the presenter shows.</summary>
public static class RewardUtils
{
    /// <summary>An amount that is drawn from a range shows its lower end.</summary>
    public static List<GachaGiftItem> ConvertToGachaGiftItem(IEnumerable<GiftConfig.GiftBucketReward> rewards) =>
        [.. rewards.Select(reward => new GachaGiftItem
        {
            type = reward.type,
            levelBoundType = reward.levelBound,
            stringId = reward.stringId,
            count = reward.min,
        })];

    public static List<GachaGiftItem> ConvertToGachaGiftItem(IEnumerable<LeaguePrizeEntry.LeaguePrize> prizes) =>
        [.. prizes.Select(prize => new GachaGiftItem { type = prize.type, stringId = prize.stringId ?? "", count = prize.count })];

    public static List<GachaGiftItem> ConvertToGachaGiftItem(IEnumerable<InventoryRewardItem> items) =>
        [.. items.Select(item => new GachaGiftItem { type = item.type, levelBoundType = item.levelBoundType, count = item.count })];
}
