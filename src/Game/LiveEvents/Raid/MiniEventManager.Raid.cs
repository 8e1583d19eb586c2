using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsRaidRunning => IsEventRunning(QuestConfig.MiniEventType.RaidEvent);

    public RaidLogic? RaidLogic => Logic<RaidLogic>();
}
