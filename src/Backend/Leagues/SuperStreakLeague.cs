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
        string id = NameOf(info);
        info.isSocial = true;
        var board = visit.FindBoard(id);
        // Whoever is heard of only after the end finds others there, too: they have played all the time.
        if (board == null && info.maxProgress > 0)
            board = visit.Join(s_kind, id, visit.NowMs < info.endTime ? visit.NowMs : info.startTime, info.endTime);
        if (board != null)
            visit.RaiseScore(board, info.maxProgress);

        info.leaderboardInfo = new SSLeaderboardInfo
        {
            id = id, groupId = board?.key ?? "", startTime = info.startTime, endTime = info.endTime, strength = visit.Own<LeagueRecord>().league,
            isLeaderboardReady = board != null, rank = board == null ? 0 : visit.LookForMe(board)?.Rank ?? 0,
        };
    }

    public static void End(Visit visit, MiniEventInfo info)
    {
        Refresh(visit, info);
        if (visit.FindBoard(NameOf(info)) is { } board)
            visit.Pay(board, NameOf(info), BundleSource.SuperStreakLeaderboard, visit.End(board), ("eventId", NameOf(info)), ("start", info.startTime));
    }

    private static string NameOf(MiniEventInfo info) => $"superstreak-{info.startTime}";
}
