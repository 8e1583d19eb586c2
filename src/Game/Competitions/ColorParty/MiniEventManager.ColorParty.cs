using Plumora.Game.Competitions;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsColorPartyRunning => false;

    public ColorPartyLogic? ColorPartyLogic => Logic<ColorPartyLogic>();
}
