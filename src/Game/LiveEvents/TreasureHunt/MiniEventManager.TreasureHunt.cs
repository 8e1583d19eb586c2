using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsTreasureHuntRunning => IsEventRunning(QuestConfig.MiniEventType.TreasureHunt);

    public TreasureHuntLogic? TreasureHuntLogic => Logic<TreasureHuntLogic>();
}
