/*
 * Counts collected shells; BingoTokens zeroes the count at level start and when booking a win.
 */
namespace Plumora.Game.App;

public sealed partial class GameManager
{
    public int CollectedBingoToken { get; private set; }

    public void AddBingoTokenAmount(int amount) => CollectedBingoToken += amount;

    public void ResetBingoTokenAmount() => CollectedBingoToken = 0;
}
