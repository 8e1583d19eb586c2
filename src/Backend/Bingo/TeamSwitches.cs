using Plumora.Backend.Boards;
using Plumora.Backend.Calendar;
using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Bingo;

/// <summary>For testers: begins a bingo in teams, gives bingos to anybody on the board, and lets the others of the team look in.</summary>
internal static class TeamSwitches
{
    public static PlayerStatusResponse Change(Visit visit, Call call)
    {
        if (call.Has("team"))
            Begin(visit, call.Flag("team"), call.Number("minutes"));
        if (call.Has("bingos"))
            Give(visit, call);
        if (call.Flag("visit"))
            TeamHost.Need(visit).CallOthers();
        visit.Refresh();
        return new PlayerStatusResponse();
    }

    private static void Begin(Visit visit, bool isTeam, int minutes)
    {
        visit.Own<TeamRecord>().isWanted = isTeam;
        visit.SwitchOn(nameof(QuestConfig.MiniEventType.Bingo), minutes);
        foreach (var host in visit.Hosts)
            host.Close(visit);
    }

    private static void Give(Visit visit, Call call)
    {
        var book = TeamHost.Need(visit);
        visit.Give(visit.FindBoard(TeamBingo.NameOf(visit.Player.Events.Find(QuestConfig.MiniEventType.Bingo)!))!, call, "bingos");
        book.Note();
    }
}
