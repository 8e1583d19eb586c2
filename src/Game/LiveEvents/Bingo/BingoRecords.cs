/*
 * Holds a chest's shape, prizes and claimed state, and the answer to opening a cell.
 */
using Plumora.Game.Economy;
using Plumora.Game.Player;

namespace srv;

public class BingoRewardInfo
{
    public QuestConfig.BingoPattern pattern;
    public List<GiftConfig.GiftBucketReward> prizes2 = [];
    public bool claimed;
}

public class BingoOpenSlotResponse : PlayerStatusResponse
{
    /// <summary>
    /// Counts cells row by row, as NumberAt does.
    /// </summary>
    public int bingoSlotIndex;
}
