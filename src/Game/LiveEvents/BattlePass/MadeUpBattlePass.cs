using Plumora.Game.Economy;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.LiveEvents;

/// <summary>What its screens show when they are opened by themselves: some steps are full, and not everything has been taken.</summary>
internal static class MadeUpBattlePass
{
    private const int Steps = 21;

    public static void Schedule()
    {
        GiftConfig.GiftBucketReward[] few = [Line(ItemTypes.BirdCoin, 250)];
        GiftConfig.GiftBucketReward[] some = [Line(ItemTypes.BoosterHammer, 2), Line(ItemTypes.UnlimitedLives, 30), Line(ItemTypes.HardCoin, 50)];
        GiftConfig.GiftBucketReward[][] rows = [few, [Line(ItemTypes.BoosterHammer, 1)], [Line(ItemTypes.UnlimitedLives, 60)], some, [Line(ItemTypes.Outfit, 1, "ch1_h1_outfit3")]];
        MadeUpEvents.Run(new MiniEventInfo
        {
            type = QuestConfig.MiniEventType.BattlePass,
            premiumProductId = "battle_pass",
            milestoneRewards = [.. Enumerable.Range(0, Steps).Select(i => new BattlePassMilestoneRewardInfo
            {
                score = i == 0 ? 0 : 3, freeRewards = rows[i % rows.Length], premiumRewards = i % 3 == 2 ? rows[^1] : some,
            })],
            repeatRewards = new BattlePassRepeatMilestoneRewardInfo { score = 6, rewards = some },
            milestoneFreeRewardsClaimed = [.. Enumerable.Range(0, Steps).Select(static i => i < 2)],
            milestonePremiumRewardsClaimed = new bool[Steps],
            milestone = 3,
            progress = 1,
            SBP_claimedFreeTokenDoubler = true,
            SBP_midSeasonTokenDoublerDuration = 120,
            SBP_tokenDoublerEndTime = new DateTimeOffset(PlayerState.Current.Now()).ToUnixTimeMilliseconds() + 3_000_000,
        });
    }

    private static GiftConfig.GiftBucketReward Line(ItemTypes type, int count, string id = "") => new() { type = type, stringId = id, min = count, max = count };
}
