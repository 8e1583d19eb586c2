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
            visit.Give(visit.FindBoard(LeagueHost.FindName(visit)) ?? throw new RefusedCallException("The league's board begins with the first feathers"), call);
        if (call.Flag("end"))
            End(visit, kept);
        visit.Refresh();
        return new PlayerStatusResponse();
    }

    private static void End(Visit visit, LeagueRecord kept)
    {
        var week = visit.Settings.Calendar.WeekOf(visit.Now);
        if (visit.FindBoard(LeagueHost.FindName(visit)) is { } board)
            visit.End(board);
        (kept.cuts, kept.cutWeek, kept.cutAt) = (kept.cutWeek == week.Id ? kept.cuts + 1 : 1, week.Id, visit.NowMs);
    }
}
