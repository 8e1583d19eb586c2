/*
 * Makes a sample card of five by five cells with five chests, which BingoLogic.MakeUp passes to
 * MadeUpEvents.Run.
 */
using Plumora.Game.Economy;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.LiveEvents;

/// <summary>What the card shows when it is opened by itself.</summary>
internal static class MadeUpBingo
{
    private const int Cells = 25;

    /// <summary>
    /// Numbers stay within 0 to 99, as Validate demands: cell 0 gets 8, cell 1 gets 45, cell 3 gets
    /// 119 % 100 = 19. Open cells 6, 7 and 8 form the claimed HLine3, and cell 2 would complete
    /// Box2 with 1, 6 and 7.
    /// </summary>
    public static MiniEventInfo Make() => new()
    {
        type = QuestConfig.MiniEventType.Bingo,
        bingoTokenWeight = 55,
        bingoMaximumTokens = 3,
        numbers = [.. Enumerable.Range(0, Cells).Select(static cell => (cell * 37 + 8) % 100)],
        opened = [.. Enumerable.Range(0, Cells).Select(static cell => cell is 1 or 6 or 7 or 8 or 14 or 20 or 23)],
        rewards =
        [
            Fill(QuestConfig.BingoPattern.HLine3, isClaimed: true), Fill(QuestConfig.BingoPattern.Box2), Fill(QuestConfig.BingoPattern.CrossX),
            Fill(QuestConfig.BingoPattern.Frame), Fill(QuestConfig.BingoPattern.Full),
        ],
    };

    private static BingoRewardInfo Fill(QuestConfig.BingoPattern pattern, bool isClaimed = false) => new()
    {
        pattern = pattern,
        claimed = isClaimed,
        prizes2 = [new GiftConfig.GiftBucketReward { type = ItemTypes.BirdCoin, min = 250 }, new GiftConfig.GiftBucketReward { type = ItemTypes.BoosterHammer, min = 1 }],
    };
}
