using Plumora.Backend.Boards;
using Plumora.Backend.Players;

namespace Plumora.Backend.Leagues;

/// <summary>For testers: a league that ended just now, with the player in the middle of its board and the gifts waiting.</summary>
internal static class PastLeague
{
    private const long MsPerWeek = 7 * 24 * 3_600_000L;

    /// <summary>Answers the player's place, and in which league.</summary>
    public static (int Rank, int League) Add(Visit visit, string id)
    {
        var kept = visit.Own<LeagueRecord>();
        var board = visit.Join(new LeagueKind(), id, visit.NowMs - MsPerWeek, visit.NowMs);
        var rows = visit.Look(board);
        visit.AddScore(board, rows[rows.Length / 2].Score + 1);
        int rank = visit.End(board);
        // The last one is the league whose late feathers still count.
        kept.open.Insert(0, id);
        return (rank, kept.league);
    }
}
