namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public DreamLogic? DreamLogic => Logic<DreamLogic>();
}
