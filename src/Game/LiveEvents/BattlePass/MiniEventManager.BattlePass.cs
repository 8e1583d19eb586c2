namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsBattlePassRunning => false;

    public BattlePassLogic? BattlePassLogic => Logic<BattlePassLogic>();
}
