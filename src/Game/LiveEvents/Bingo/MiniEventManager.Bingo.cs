/*
 * Tells whether a card with unclaimed rewards runs, and gives the bingo logic.
 */
namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsBingoRunning => BingoLogic.Running != null;

    public BingoLogic? BingoLogic => Logic<BingoLogic>();
}
