using Plumora.Game.Competitions;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public ColorPartyLogic? ColorPartyLogic => Logic<ColorPartyLogic>();
}
