using Plumora.Game.Hatchlings;
using Plumora.Game.LiveEvents;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The board of one team. Places and order are the server's.</summary>
public sealed class SBPersonalLeagueModel(string id) : LeaderboardModel<SBPersonalLeagueEntry>(id)
{
    public void Update(IProfileNameManager? names, string socialNetworkId, SBPersonalLeague? league, BingoLogic logic)
    {
        UpdateFromData(league, logic);
        IsUpdated = true;
        foreach (var row in m_entries)
            row.Introduce(names, socialNetworkId);
    }

    public void UpdateFromData(SBPersonalLeague? league, BingoLogic logic)
    {
        if (league != null && league.id.Length > 0 && league.id == id)
            Take(logic.TeamSize, "", league.players, league.myIndex, league.prizeTiers);
    }
}
