using Plumora.Backend.Boards;
using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Bingo;

/// <summary>Who is ahead in the player's team, and which team is. Whoever has as much as another shares the better place.</summary>
/// <param name="Team">The best first; the player before others with as much.</param>
/// <param name="Teams">The same for the teams.</param>
internal sealed record TeamPlaces(BoardRow[] Team, SBTeamInfo[] Teams, int MyIndex, int MyTeamIndex)
{
    public int MyRank => Team[MyIndex].Rank;

    public int MyTeamRank => Teams[MyTeamIndex].rank;

    public static TeamPlaces Look(Visit visit, Boards.Board board, TeamBook book, QuestConfig.BingoConfig rules)
    {
        var rows = visit.Look(board);
        var team = Array.FindAll(rows, row => row.Seat / rules.teamSize == book.Number);
        team = Array.ConvertAll(team, row => row with { Rank = 1 + team.Count(other => other.Score > row.Score) });
        string[] names = TeamNames.Make(board.key, rules.teamLeagueSize);
        int[] scores = [.. names.Select((_, number) => rows.Where(row => row.Seat / rules.teamSize == number).Sum(static row => row.Score))];
        int[] order = [.. Enumerable.Range(0, names.Length).OrderByDescending(number => scores[number]).ThenBy(number => number != book.Number)];
        return new TeamPlaces(
            team,
            [.. order.Select(number => new SBTeamInfo { name = names[number], score = scores[number], rank = 1 + scores.Count(score => score > scores[number]) })],
            Array.FindIndex(team, row => row.Seat == book.Me),
            Array.IndexOf(order, book.Number));
    }
}
