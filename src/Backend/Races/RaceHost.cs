/*
 * Connects the game's calls and operations with GrandPrix, which holds the rules of a race. A won
 * level sets how many points may follow, Allows checks the next points against that, and Follow
 * uses the allowance up and scores them on the board.
 */
using Plumora.Backend.Boards;
using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Races;

/// <summary>Lets players into races, and tells them who is ahead.</summary>
internal sealed class RaceHost : FeatureHost
{
    public override void AddCalls(CallBook calls)
    {
        calls.Add("/event/micromission/grandprix/join", static (visit, _) =>
        {
            GrandPrix.Join(visit, Need(visit));
            visit.Refresh();
            return new PlayerStatusResponse();
        });
        // Looks the board up by the id the game sends, not by the running event, so a race that
        // has just ended can still be told.
        calls.Add("/event/micromission/grandprix/getstatus", static (visit, call) =>
            visit.FindBoard(call.Text("eventId")) is { } board ? GrandPrix.Tell(visit, board) : throw new RefusedCallException("The player was never in this race"));
        calls.Add("/dev/race", static (visit, call) => Change(visit, call), onlyWithCheats: true);
    }

    /// <summary>Points come right behind the won level that brings them.</summary>
    public override bool Allows(Visit visit, Inventory.OperationBase operation) =>
        operation is Inventory.OperationUpdateGrandPrixPoint { point: >= 0 } won && won.point <= visit.Own<RaceRecord>().pointsOnTheWay;

    public override void Follow(Visit visit, Inventory.OperationBase operation)
    {
        if (operation is Inventory.OperationLevel level)
            visit.Own<RaceRecord>().pointsOnTheWay = level.isComplete ? RaceKind.FindMostOfLevel(visit.Settings) : 0;
        if (operation is not Inventory.OperationUpdateGrandPrixPoint won)
            return;
        // One win allows points once: after 10 of 10 allowed, another 5 are refused until the next
        // won level.
        visit.Own<RaceRecord>().pointsOnTheWay = 0;
        // The id is empty until the others have come, and again after the end; points then reach
        // no board.
        if (FindInfo(visit) is { SME_grandPrixID: { Length: > 0 } id } && visit.FindBoard(id) is { } board)
            visit.AddScore(board, won.point);
    }

    /// <summary>A race that was over stays so.</summary>
    public override void BringBack(Visit visit, PlayerStatusResponse known)
    {
        // Renew offers no race whose end equals lastEnd.
        if (known.events.Find(static info => info.type == QuestConfig.MiniEventType.MicroMission) is { SME_grandPrixAvailable: false } missions)
            visit.Own<RaceRecord>().lastEnd = missions.SME_grandPrixEndTime;
    }

    private static MiniEventInfo? FindInfo(Visit visit) => visit.Player.Events.Find(QuestConfig.MiniEventType.MicroMission);

    private static MiniEventInfo Need(Visit visit) => FindInfo(visit) ?? throw new RefusedCallException("No missions run, so there is no race");

    /// <summary>For testers: ends the race, or gives points to anybody in it.</summary>
    private static PlayerStatusResponse Change(Visit visit, Call call)
    {
        var info = Need(visit);
        if (visit.FindBoard(info.SME_grandPrixID) is not { } board)
            throw new RefusedCallException("The player is in no race");
        if (call.Has("points"))
            visit.Give(board, call);
        if (call.Flag("end"))
        {
            // Set before End, which settles the race at this time unless a rival was over the line
            // earlier.
            board.end = visit.NowMs;
            GrandPrix.End(visit, info);
        }

        // Given points may have brought somebody over the line, and Renew is what notices that and
        // ends the race.
        GrandPrix.Renew(visit, info);
        visit.Refresh();
        return new PlayerStatusResponse();
    }
}
