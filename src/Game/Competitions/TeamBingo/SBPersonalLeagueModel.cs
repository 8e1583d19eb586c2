using Plumora.Game.LiveEvents;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The board of one team. Places and order are the server's.</summary>
public sealed class SBPersonalLeagueModel(string id) : LeaderboardModel<SBPersonalLeagueEntry>(id)
{
    public void Update(SBPersonalLeague league, BingoLogic logic) => Take(logic.TeamSize, "", league.players, league.myIndex, league.prizeTiers);
}
