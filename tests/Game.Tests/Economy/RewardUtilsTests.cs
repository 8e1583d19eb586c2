using Plumora.Game.Competitions;
using Plumora.Game.Player;

namespace Plumora.Game.Economy;

public sealed class RewardUtilsTests
{
    [Fact]
    public void Every_kind_of_reward_becomes_a_gift_in_the_same_order()
    {
        var drawn = RewardUtils.ConvertToGachaGiftItem(
        [
            new GiftConfig.GiftBucketReward { type = Inventory.ItemTypes.Outfit, stringId = "hat", min = 3, max = 7 },
            new GiftConfig.GiftBucketReward
            {
                type = Inventory.ItemTypes.LevelBoundInventoryItem,
                levelBound = LevelBoundInventoryItem.LevelBoundItemTypes.ExtraMoves,
                min = 1,
            },
        ]);
        Assert.Equal((Inventory.ItemTypes.Outfit, "hat", 3), (drawn[0].type, drawn[0].stringId, drawn[0].count));
        Assert.Equal(LevelBoundInventoryItem.LevelBoundItemTypes.ExtraMoves, drawn[1].levelBoundType);

        var won = Assert.Single(RewardUtils.ConvertToGachaGiftItem(
            [new LeaguePrizeEntry.LeaguePrize { type = Inventory.ItemTypes.HardCoin, count = 20 }]));
        Assert.Equal((Inventory.ItemTypes.HardCoin, "", 20), (won.type, won.stringId, won.count));

        var owned = Assert.Single(RewardUtils.ConvertToGachaGiftItem(
            [new InventoryRewardItem { type = Inventory.ItemTypes.HardCoin, count = 5 }]));
        Assert.Equal((Inventory.ItemTypes.HardCoin, "", 5), (owned.type, owned.stringId, owned.count));
    }
}
