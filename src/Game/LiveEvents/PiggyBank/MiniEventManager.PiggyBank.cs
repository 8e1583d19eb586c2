namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public PiggyBankLogic? PiggyBankLogic => Logic<PiggyBankLogic>();
}
