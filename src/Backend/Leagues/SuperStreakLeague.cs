using System.Text.Json;
using Plumora.Backend.Boards;
using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Leagues;

/// <summary>Every super streak has a league of its own, in which the highest streak counts. Its host tells when.</summary>
internal static class SuperStreakLeague
{
    private static readonly SuperStreakKind s_kind = new();

    /// <summary>Brings the record up to date.</summary>
    public static void Refresh(Visit visit, MiniEventInfo info)
    {
        int league = visit.Own<LeagueRecord>().league;
        string id = NameOf(info);
        info.isSocial = true;
        var board = visit.FindBoard(id);
        // Whoever is heard of only after the end met nobody.
        if (board == null && info.maxProgress > 0 && visit.NowMs < info.endTime)
            board = visit.Join(s_kind, id, league, visit.Now, DateTime.UnixEpoch.AddMilliseconds(info.endTime));
        if (board is { isFinal: false } && visit.FindSeat(board) is { } seat)
            seat.score = Math.Max(seat.score, info.maxProgress);

        info.leaderboardInfo = new SSLeaderboardInfo
        {
            id = id, groupId = board?.key ?? "", startTime = info.startTime, endTime = info.endTime, strength = league,
            isLeaderboardReady = board != null, rank = board == null ? 0 : visit.LookForMe(board)?.Rank ?? 0,
        };
    }

    /// <summary>The place is paid that the player sees from now on.</summary>
    public static void End(Visit visit, MiniEventInfo info)
    {
        Refresh(visit, info);
        if (visit.FindBoard(NameOf(info)) is not { } board)
            return;
        // A tester may have ended it early.
        board.end = Math.Min(board.end, visit.NowMs);
        board.isFinal = true;
        int rank = visit.LookForMe(board)?.Rank ?? 0;
        visit.Leave(new ItemBundle
        {
            id = NameOf(info),
            source = BundleSource.SuperStreakLeaderboard,
            sourceData = new Dictionary<string, JsonElement>
            {
                ["eventId"] = JsonSerializer.SerializeToElement(NameOf(info)), ["start"] = JsonSerializer.SerializeToElement(info.startTime), ["rank"] = JsonSerializer.SerializeToElement(rank),
            },
            items = [.. visit.GetPrizes(board, rank)],
        });
    }

    private static string NameOf(MiniEventInfo info) => $"superstreak-{info.startTime}";
}
