using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsCollectEventRunning => IsEventRunning(QuestConfig.MiniEventType.Collect);

    public CollectLogic? CollectLogic => Logic<CollectLogic>();
}
