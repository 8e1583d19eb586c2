namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public TreasureHuntLogic? TreasureHuntLogic => Logic<TreasureHuntLogic>();
}
