using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsBattlePassRunning => IsEventRunning(QuestConfig.MiniEventType.BattlePass);

    public BattlePassLogic? BattlePassLogic => Logic<BattlePassLogic>();
}
