using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsBingoRunning => IsEventRunning(QuestConfig.MiniEventType.Bingo);

    public BingoLogic? BingoLogic => Logic<BingoLogic>();
}
