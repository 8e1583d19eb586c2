namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public RaidLogic? RaidLogic => Logic<RaidLogic>();
}
