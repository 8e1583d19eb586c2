namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public BingoLogic? BingoLogic => Logic<BingoLogic>();
}
