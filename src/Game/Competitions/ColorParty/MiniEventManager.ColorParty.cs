using Plumora.Game.Competitions;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsColorPartyRunning => IsEventRunning(QuestConfig.MiniEventType.ColorParty);

    public ColorPartyLogic? ColorPartyLogic => Logic<ColorPartyLogic>();
}
