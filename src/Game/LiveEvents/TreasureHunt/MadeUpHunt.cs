/*
 * Makes invented treasure hunt data: Make gives the event with road, chest and the player's
 * standing, and MakeBoard the leaderboard to go with it. Both take the player's place from
 * OwnPlace, so the event's rank and the board's own entry agree. Each call builds new objects.
 */
using Plumora.Game.Economy;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.LiveEvents;

/// <summary>A hunt on its second lap, for screens that are opened by themselves.</summary>
internal static class MadeUpHunt
{
    private const int Players = 30;
    /// <summary>
    /// Counted from 1 like the ranks; as an index into the board's players it is one less, 6.
    /// </summary>
    private const int OwnPlace = 7;

    /// <summary>
    /// TH_roadRewardIndexes points into TH_roadRewardList, so its values must stay between 0 and 8:
    /// the 7 at position 4 means five crafting tokens, and 0 the empty first entry. The chest's end
    /// is reckoned from the moment of the call, 50 minutes ahead in Unix milliseconds.
    /// </summary>
    public static MiniEventInfo Make() => new()
    {
        type = QuestConfig.MiniEventType.TreasureHunt,
        TH_dice = 12,
        TH_point = 1340,
        TH_rank = OwnPlace,
        TH_streakBonusDice = [1, 2, 3, 4, 5, 7],
        TH_streakProgress = 3,
        TH_roadProgress = 4,
        TH_lapFinished = 1,
        TH_roadRewardList =
        [
            new(), Gift(ItemTypes.TreasureHuntPointBoost, 2), Gift(ItemTypes.TreasureHuntPointBoost, 3), Gift(ItemTypes.BirdCoin, 75), Gift(ItemTypes.HardCoin, 2),
            Gift(ItemTypes.BoosterHammer, 1), Gift(ItemTypes.PreGameBoosterPyrraAndVexel, 1), Gift(ItemTypes.CraftingToken, 5), Gift(ItemTypes.PreGameBoosterThudra, 1),
        ],
        TH_roadRewardIndexes = [0, 0, 3, 0, 7, 0, 1, 8, 4, 0, 0, 5, 0, 3, 2, 0, 7, 0, 6, 0, 8, 3, 0, 0],
        TH_chestRewardPool = [Gift(ItemTypes.BirdCoin, 700), Gift(ItemTypes.CraftingToken, 20)],
        TH_chestEndTime = DateTimeOffset.UtcNow.AddMinutes(50).ToUnixTimeMilliseconds(),
        TH_chestGemPrice = 30,
        TH_chestOfferProductID = "treasure_hunt_chest",
        TH_leaderboardID = "made up",
    };

    /// <summary>
    /// Scores fall by 56 from place to place, from 1680 for the first to 56 for the thirtieth, so
    /// the list is already in order of rank. The picture seeds run from 1 to 14 and never reach 0,
    /// and places 3, 13 and 23 have the premium pass. The last tier, at rank 21, is given no
    /// prizes.
    /// </summary>
    public static TreasureHuntLeaderboardResponse MakeBoard() => new()
    {
        players = [.. Enumerable.Range(1, Players).Select(static place => new LeaderboardEntry
        {
            rank = place, score = (Players + 1 - place) * 56, nameRandomSeed = place * 7919, imageRandomSeed = place % 14 + 1, hasPremiumBattlePass = place % 10 == 3,
        })],
        myIndex = OwnPlace - 1,
        prizeTiers = [Tier(1, 60), Tier(2, 30), Tier(4, 15), Tier(11, 5), new LeaderboardPrizeEntry { rank = 21 }],
    };

    private static LeaderboardPrizeEntry Tier(int rank, int gems) => new() { rank = rank, prizes = [new LeaderboardPrize { type = ItemTypes.HardCoin, count = gems }] };

    /// <summary>
    /// Least and greatest amount are the same, so the gift's count is fixed.
    /// </summary>
    private static GiftConfig.GiftBucketReward Gift(ItemTypes type, int count) => new() { type = type, min = count, max = count, weight = 1 };
}
