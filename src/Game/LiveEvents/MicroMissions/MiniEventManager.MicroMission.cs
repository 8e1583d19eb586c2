namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public MicroMissionLogic? MicroMissionLogic => Logic<MicroMissionLogic>();
}
