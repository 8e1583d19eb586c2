using Plumora.Game.LiveEvents;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The board on which teams stand. Their names are the server's, too.</summary>
public sealed class SBTeamLeagueModel(string id) : LeaderboardModel<SBTeamLeagueEntry>(id)
{
    public void Update(SBTeamLeague league, BingoLogic logic)
    {
        Take(logic.TeamLeagueSize, "", [], league.myTeamIndex, league.prizeTiers);
        m_entries = [.. league.teams.Select((team, index) => new SBTeamLeagueEntry { name = team.name, score = team.score, rank = team.rank, Index = index, isMyEntry = index == league.myTeamIndex })];
    }
}
