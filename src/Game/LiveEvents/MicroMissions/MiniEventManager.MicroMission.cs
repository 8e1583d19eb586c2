using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsMicroMissionRunning => IsEventRunning(QuestConfig.MiniEventType.MicroMission);

    public MicroMissionLogic? MicroMissionLogic => Logic<MicroMissionLogic>();
}
