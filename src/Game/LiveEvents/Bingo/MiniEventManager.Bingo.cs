using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    /// <summary>A card on which everything is won has nothing left to play for.</summary>
    public bool IsBingoRunning => IsEventRunning(QuestConfig.MiniEventType.Bingo) && BingoLogic is { IsAllRewardClaimed: false };

    public BingoLogic? BingoLogic => Logic<BingoLogic>();
}
