using Plumora.Backend.Boards;
using Plumora.Backend.Players;
using srv;

namespace Plumora.Backend.Leagues;

/// <summary>For testers: ends the league at once, chooses the next one, gives points to anybody on the board.</summary>
internal static class LeagueSwitches
{
    public static PlayerStatusResponse Change(Visit visit, Call call)
    {
        var kept = visit.Own<LeagueRecord>();
        if (call.Has("league"))
            kept.league = Math.Clamp(call.Number("league"), 0, LeagueKind.Leagues - 1);
        if (call.Has("points"))
            Give(visit, call.Number("points"), call.Has("place") ? call.Number("place") : 0);
        if (call.Flag("end"))
            End(visit, kept);
        visit.Refresh();
        return new PlayerStatusResponse();
    }

    /// <summary>Without a place, to the player.</summary>
    private static void Give(Visit visit, int points, int place)
    {
        if (visit.FindBoard(LeagueHost.FindName(visit)) is not { } board)
            throw new RefusedCallException("The league's board begins with the first feathers");
        var rows = visit.Look(board);
        if ((place > 0 ? rows.ElementAtOrDefault(place - 1) : Array.Find(rows, row => row.PlayerId == visit.PlayerId)) is { } row)
            visit.AddScore(board, row, points);
    }

    private static void End(Visit visit, LeagueRecord kept)
    {
        var week = visit.Settings.Calendar.WeekOf(visit.Now);
        if (visit.FindBoard(LeagueHost.FindName(visit)) is { } board)
            (board.end, board.isFinal) = (visit.NowMs, true);
        (kept.cuts, kept.cutWeek, kept.cutAt) = (kept.cutWeek == week.Id ? kept.cuts + 1 : 1, week.Id, visit.NowMs);
    }
}
