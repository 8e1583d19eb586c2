using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsPiggyBankRunning => IsEventRunning(QuestConfig.MiniEventType.PiggyBank);

    public PiggyBankLogic? PiggyBankLogic => Logic<PiggyBankLogic>();
}
