using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsDreamRunning => IsEventRunning(QuestConfig.MiniEventType.Tower);

    public DreamLogic? DreamLogic => Logic<DreamLogic>();
}
