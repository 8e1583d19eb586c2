namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsPiggyBankRunning => false;

    public PiggyBankLogic? PiggyBankLogic => Logic<PiggyBankLogic>();
}
