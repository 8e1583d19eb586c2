using Plumora.Backend.Boards;
using Plumora.Backend.Players;
using Plumora.Game.Competitions;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Races;

/// <summary>
/// Races that begin and end while micro missions run; the missions' host tells when. A race ends with its time, or when somebody is
/// over the line, and the next one is offered when its own time comes.
/// </summary>
internal static class GrandPrix
{
    private const long MsPerMinute = 60_000;
    private const long ExactEnough = 1000;

    private static readonly RaceKind s_kind = new();

    /// <summary>Once a visit, after what was won has counted.</summary>
    public static void Renew(Visit visit, MiniEventInfo info)
    {
        if (RaceKind.ConfigOf(visit.Settings) is not { isSocial: true, grandPrixSchedule: { Length: > 0 } schedule } config)
            return;
        info.SME_isSocial = true;
        info.SME_missionType = config.socialMissionType;
        (info.SME_levelCompletionValue, info.SME_extremeNightmareLevelCompletionValue) = (config.socialLevelCompletionValue, config.socialExtremeNightmareLevelCompletionValue);

        // Versions before didn't write down enough to bring back a race that is lost. Whoever was in it can join again.
        if (info.SME_grandPrixJoined && FindJoined(visit, info) == null)
            (info.SME_grandPrixJoined, info.SME_grandPrixID) = (false, "");
        int race = Math.Max(Array.FindLastIndex(schedule, minutes => info.startTime + minutes * MsPerMinute <= visit.NowMs), 0);
        long start = info.startTime + schedule[race] * MsPerMinute;
        long end = Math.Min(start + config.grandPrixDuration * MsPerMinute, info.endTime);
        if (info.SME_grandPrixEndTime == 0 || info.SME_grandPrixScheduleIndex != race)
        {
            End(visit, info);
            (info.SME_grandPrixScheduleIndex, info.SME_grandPrixEndTime) = (race, end);
        }

        Name(visit, info);
        if (visit.NowMs >= info.SME_grandPrixEndTime || visit.FindBoard(info.SME_grandPrixID) is { } board && FindFinish(visit, board) != null)
            End(visit, info);
        info.SME_grandPrixAvailable = visit.NowMs < info.SME_grandPrixEndTime && visit.Own<RaceRecord>().lastEnd != info.SME_grandPrixEndTime;
    }

    /// <summary>The place is paid that the player sees from now on. Whoever still waited for others has met nobody.</summary>
    public static void End(Visit visit, MiniEventInfo info)
    {
        Name(visit, info);
        string id = info.SME_grandPrixID;
        var joined = id.Length > 0 ? FindJoined(visit, info) : null;
        (info.SME_grandPrixJoined, info.SME_grandPrixID, info.SME_grandPrixAvailable, info.boardStart, info.boardPoints) = (false, "", false, 0, 0);
        if (joined is not { } board)
            return;
        visit.Own<RaceRecord>().lastEnd = info.SME_grandPrixEndTime;
        board.end = FindFinish(visit, board) ?? board.end;
        visit.End(board);
        var standings = Tell(visit, board);
        int place = PopupGrandPrix.GetRank(standings.grandPrixPoints, standings.grandPrixLeaderboard);
        visit.Pay(
            board, id, BundleSource.GrandPrix, place, ("start", info.startTime), ("point", standings.grandPrixPoints), ("gp_start", board.start), ("gp_end", board.end));
    }

    /// <summary>Whoever asks again has missed the answer.</summary>
    public static void Join(Visit visit, MiniEventInfo info)
    {
        if (info.SME_grandPrixJoined)
            return;
        if (!info.SME_grandPrixAvailable)
            throw new RefusedCallException("There is no race to join");
        visit.JoinBoard(s_kind, NameOf(info), info, info.SME_grandPrixEndTime);
        info.SME_grandPrixJoined = true;
    }

    /// <summary>Everybody keeps their lane. Once somebody is over the line, nobody drives on, also before the player's next status ends the race.</summary>
    public static GrandPrixInfo Tell(Visit visit, Boards.Board board)
    {
        BoardRow[] lanes = [.. visit.Look(board, FindFinish(visit, board)).OrderBy(static row => row.Seat)];
        int own = Array.FindIndex(lanes, row => row.PlayerId == visit.PlayerId);
        return new GrandPrixInfo
        {
            grandPrixPrizeTiers = [.. s_kind.GetPrizes(visit.Settings, board.league).Select(BoardsHost.Tell)],
            grandPrixFinishLine = RaceKind.FindLine(visit.Settings, board.league),
            grandPrixJoinIndex = own,
            grandPrixPoints = lanes[own].Score,
            grandPrixLeaderboard = [.. lanes.Select(static row => row.Score)],
        };
    }

    private static Boards.Board? FindJoined(Visit visit, MiniEventInfo info) => visit.FindJoined(s_kind, NameOf(info), info, info.SME_grandPrixEndTime);

    /// <summary>Once the others are there. Where a race ends before that, the player would be alone in it, and first.</summary>
    private static void Name(Visit visit, MiniEventInfo info)
    {
        if (info.SME_grandPrixJoined && visit.NowMs >= info.boardStart && info.boardStart < info.SME_grandPrixEndTime)
            info.SME_grandPrixID = NameOf(info);
    }

    private static string NameOf(MiniEventInfo info) => $"race-{info.startTime}-{info.SME_grandPrixScheduleIndex}";

    /// <summary>When the first one was over the line; none yet. Players are there as soon as the server hears of it.</summary>
    private static long? FindFinish(Visit visit, Boards.Board board)
    {
        if (board.isFinal)
            return board.end;
        int line = RaceKind.FindLine(visit.Settings, board.league);
        long now = Math.Min(visit.NowMs, board.end);
        if (!Array.Exists(visit.Look(board), row => row.Score >= line))
            return null;
        if (!HasRivalFinished(now))
            return now;
        long before = board.start, after = now;
        while (after - before > ExactEnough)
        {
            long middle = (before + after) / 2;
            if (HasRivalFinished(middle))
                after = middle;
            else
                before = middle;
        }

        return after;

        bool HasRivalFinished(long time) => Array.Exists(visit.Look(board, time), row => row.PlayerId.Length == 0 && row.Score >= line);
    }
}

/// <summary>What is kept of a player's races.</summary>
internal sealed class RaceRecord
{
    /// <summary>The race that is over, by the time at which it would have ended. It can't be joined again.</summary>
    public long lastEnd;

    /// <summary>As many may the game add next.</summary>
    public int pointsOnTheWay;
}
