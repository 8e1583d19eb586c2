/*
 * Holds a card's data; numbers and opened share one index per cell.
 */
namespace srv;

public partial class MiniEventInfo
{
    public int bingoTokenWeight;
    public int bingoMaximumTokens;
    public int[] numbers = [];
    public bool[] opened = [];
    public BingoRewardInfo[] rewards = [];
}
