using Plumora.Game.LiveEvents;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The teams against each other. Each has a pennant of its own, wherever it stands.</summary>
public sealed class SBTeamLeaderboard : SBLeaderboard<SBTeamLeagueEntry>
{
    private const int Pennants = 5;

    protected override string WaitingTextId => "TID_SB_LB_TEAM_WAITING";

    protected override LeaderboardModel<SBTeamLeagueEntry>? Read(BingoLogic logic, SocialBingoStatusResponse status)
    {
        if (status.teamLeague is not { } told)
            return null;
        var league = new SBTeamLeagueModel(told.id);
        league.Update(told, logic);
        return league;
    }

    protected override string PictureOf(LeaderboardModel<SBTeamLeagueEntry> league, LeaderboardLine line) =>
        line.Row is { } team ? $"teamBingo/pennant_{league.players.Count(other => string.CompareOrdinal(other.name, team.name) < 0) % Pennants + 1}" : "";
}
