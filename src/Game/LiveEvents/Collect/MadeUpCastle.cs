using Plumora.Game.Economy;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What the castle's screen shows when it is opened by itself.</summary>
internal static class MadeUpCastle
{
    public static MiniEventInfo Make() => new()
    {
        type = QuestConfig.MiniEventType.Collect,
        tokenWeight = 8,
        tokenValue = 1,
        tokens = 112,
        baseTier = 2,
        baseTierAmount = 4,
        progressStart = 80,
        progressEnd = 150,
        baseTierRewards = [.. Enum.GetValues<QuestConfig.ChestType>().Select(Fill)],
        bonusTierRewards = Fill(QuestConfig.ChestType.Royal),
    };

    private static RewardTierResponse Fill(QuestConfig.ChestType chest) => new()
    {
        chest = chest,
        rewards =
        [
            new GiftConfig.GiftBucketReward { type = Inventory.ItemTypes.BirdCoin, min = 250 },
            new GiftConfig.GiftBucketReward { type = Inventory.ItemTypes.BoosterHammer, min = 1 },
            new GiftConfig.GiftBucketReward { type = Inventory.ItemTypes.UnlimitedLives, min = 30 },
        ],
    };
}
