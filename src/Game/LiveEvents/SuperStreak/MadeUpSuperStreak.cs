using Plumora.Game.Economy;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.LiveEvents;

/// <summary>What the super streak's screens show when they are opened by themselves.</summary>
internal static class MadeUpSuperStreak
{
    public static void Schedule() => MadeUpEvents.Run(new MiniEventInfo
    {
        type = QuestConfig.MiniEventType.SuperStreak,
        isSocial = true,
        streakRewards = [MakeRow(5, 1), MakeRow(10, 2), MakeRow(20, 3)],
        streakRewardsRepeat = MakeRow(10, 3),
        currentProgress = 13,
        maxProgress = 13,
        lifetimeMaxProgress = 24,
    });

    /// <summary>With as many birds as gifts.</summary>
    public static SuperStreakBenefitInfo MakeRow(int milestone, int count) => new(milestone)
    {
        boosters = ((ItemTypes[])[ItemTypes.InGameBoosterPyrra, ItemTypes.InGameBoosterVexel, ItemTypes.InGameBoosterThudra])[..count],
        oneTimeRewards = ((GiftConfig.GiftBucketReward[])
        [
            new() { type = ItemTypes.BirdCoin, min = 200 }, new() { type = ItemTypes.BoosterHammer, min = 1 }, new() { type = ItemTypes.UnlimitedLives, min = 30 },
        ])[..count],
    };
}
