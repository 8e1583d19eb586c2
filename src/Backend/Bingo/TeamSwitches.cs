using Plumora.Backend.Boards;
using Plumora.Backend.Calendar;
using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Bingo;

/// <summary>For testers: begins a bingo in teams, gives bingos to anybody on the board, and lets the others of the team look in.</summary>
internal static class TeamSwitches
{
    private const long MsPerMinute = 60_000;

    public static PlayerStatusResponse Change(Visit visit, Call call)
    {
        if (call.Has("team"))
            Begin(visit, call.Flag("team"), call.Number("minutes"));
        if (call.Has("bingos"))
            Give(visit, call.Number("bingos"), call.Has("place") ? call.Number("place") : 0);
        if (call.Flag("visit"))
            TeamHost.Need(visit).CallOthers();
        visit.Refresh();
        return new PlayerStatusResponse();
    }

    private static void Begin(Visit visit, bool isTeam, int minutes)
    {
        visit.Own<TeamRecord>().isWanted = isTeam;
        visit.Own<EventSwitches>().switches[nameof(QuestConfig.MiniEventType.Bingo)] =
            new EventSwitches.Switch { start = visit.NowMs - 1, end = visit.NowMs + minutes * MsPerMinute, isOwn = true };
        foreach (var host in visit.Hosts)
            host.Close(visit);
    }

    /// <summary>Without a place, to the player.</summary>
    private static void Give(Visit visit, int bingos, int place)
    {
        TeamHost.Need(visit);
        var board = visit.FindBoard(TeamBingo.NameOf(visit.Player.Events.Find(QuestConfig.MiniEventType.Bingo)!))!;
        var rows = visit.Look(board);
        if ((place > 0 ? rows.ElementAtOrDefault(place - 1) : Array.Find(rows, row => row.PlayerId == visit.PlayerId)) is { } row)
            visit.AddScore(board, row, bingos);
        TeamHost.Need(visit);
    }
}
