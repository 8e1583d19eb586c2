using Plumora.Game.Player;
using Plumora.Game.LiveEvents;
using srv;

namespace Plumora.Game.Competitions;

public sealed class ColorPartyLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.ColorParty;

    public ColorPartyInfo? Standings { get; set; }

    public void UpdateColorPartyPoint(int points)
    {
        // An answer leaves the standings as they are, so repeated points are still in them.
        if (!Player.IsRepeating && Standings?.players.ElementAtOrDefault(Standings.myIndex) is { } own)
            own.score += points;
    }
}
