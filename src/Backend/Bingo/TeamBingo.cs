/*
 * Adds the team's side to a bingo, at the moments BingoHost calls it. The first claimed shape
 * queues the player for a board through AddBingo, and each claimed shape adds a point there.
 * Refresh copies the team's id and the opened chests into the event info, and BringBack can
 * rebuild the player's place from that same info when the board is gone. End pays for the places
 * and for whatever was left unopened. Claims are kept in the player's TeamRecord, the board is
 * found by NameOf, and TeamBook looks after what the team does together.
 */
using Plumora.Backend.Boards;
using Plumora.Backend.Calendar;
using Plumora.Backend.Players;
using Plumora.Game.Competitions;
using Plumora.Game.Economy;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Bingo;

/// <summary>What a bingo has besides when it is played in teams. The card's host tells when.</summary>
internal static class TeamBingo
{
    private static readonly TeamKind s_kind = new();

    /// <summary>Of the two bingos of a round, the second. A tester who begins one has a say.</summary>
    public static QuestConfig.BingoConfig? FindRules(Visit visit, MiniEventInfo info)
    {
        bool? wanted = visit.IsSwitchedOn(nameof(QuestConfig.MiniEventType.Bingo)) ? visit.Own<TeamRecord>().isWanted : null;
        // The ?? binds before the ?:, so a tester's wish, true or false, decides first and the
        // calendar only without one. Null makes the host fall back on its other rules.
        return wanted ?? visit.Settings.Calendar.IsSecondHalf(DateTime.UnixEpoch.AddMilliseconds(info.startTime)) ? TeamKind.RulesOf(visit.Settings) : null;
    }

    public static void Begin(Visit visit, MiniEventInfo info, QuestConfig.BingoConfig rules)
    {
        (info.SB_isSocial, info.SB_teamSize, info.SB_teamLeagueSize, info.SB_giftInterval) = (rules.isSocial, rules.teamSize, rules.teamLeagueSize, rules.giftInterval);
        // Chests are known only by their place in the list, so claims of the last event would
        // close the same places in this one.
        visit.Own<TeamRecord>().personal.Clear();
        visit.Own<TeamRecord>().team.Clear();
    }

    /// <summary>The game hears of the team once it is complete.</summary>
    public static void Refresh(Visit visit, MiniEventInfo info)
    {
        if (!info.SB_isSocial)
            return;
        // Must run before SB_hasClaimedBingoOnce is overwritten below: BringBack reads it to learn
        // that there was a team.
        if (visit.FindBoard(NameOf(info)) == null)
            BringBack(visit, info);
        var board = visit.FindBoard(NameOf(info));
        info.SB_hasClaimedBingoOnce = board != null;
        // While the queue lasts the id stays empty, just as TeamBook.Open gives no book before the
        // start.
        info.SB_socialBingoID = board != null && visit.NowMs >= board.start ? NameOf(info) : "";
        var claims = visit.Own<TeamRecord>();
        (info.SB_openedPersonal, info.SB_openedTeam) = ([.. claims.personal.Keys], [.. claims.team.Keys]);
    }

    /// <summary>The first one brings the player into a queue, at whose end there is a team.</summary>
    public static void AddBingo(Visit visit, MiniEventInfo info)
    {
        if (!info.SB_isSocial)
            return;
        string id = NameOf(info);
        // If the queue would end only with the event or after it, the player joins no team and the
        // shape brings no point.
        if (visit.FindBoard(id) == null && visit.QueueEnd < info.endTime)
            visit.Join(s_kind, id, visit.QueueEnd, info.endTime);
        if (visit.FindBoard(id) is not { } board)
            return;
        // Opened before the point is added. Opening replays the past hours of the others, and a
        // player's score counts there whatever the hour, so the new point would slip into earlier
        // news. Note then writes down what it reached. While the queue lasts there is no book, but
        // the point still counts.
        var book = TeamBook.Open(visit, id);
        visit.AddScore(board, 1);
        book?.Note();
    }

    /// <summary>The places are paid that the player sees from now on, and what waited in chests and gifts comes along.</summary>
    public static void End(Visit visit, MiniEventInfo info)
    {
        string id = NameOf(info);
        if (!info.SB_isSocial || TeamBook.Open(visit, id) is not { } book || visit.FindBoard(id) is not { } board || TeamKind.RulesOf(visit.Settings) is not { } rules)
            return;
        visit.End(board);
        var places = TeamPlaces.Look(visit, board, book, rules);
        (int personal, int team) = book.Reached;
        // Each gift still waiting gives one pick from the list; without a list they give nothing.
        int gifts = rules.listGiftRewards is { Length: > 0 } ? book.Others.Sum(book.CountGifts) : 0;
        IEnumerable<GiftConfig.GiftBucketReward> owed =
        [
            .. PrizesOf(rules.personalLeaguePrizeTiers, places.MyRank), .. PrizesOf(rules.teamLeaguePrizeTiers, places.MyTeamRank),
            .. ChestsOf(rules.personalMilestones, personal, visit.Own<TeamRecord>().personal), .. ChestsOf(rules.teamMilestones, team, visit.Own<TeamRecord>().team),
            .. Enumerable.Range(0, gifts).Select(_ => visit.Rewards.Pick(rules.listGiftRewards!)),
        ];
        visit.Rewards.LeaveOwed(id, BundleSource.SocialBingoLeaderboard, owed, BoardVisits.Describe(
            ("start", info.startTime), ("personalRank", places.MyRank), ("teamRank", places.MyTeamRank),
            ("personalMilestoneReach", personal), ("teamMilestoneReach", team), ("teamLeagueID", board.key)));
    }

    /// <summary>The team is lost with the records. The player finds another one, and has there what their card shows.</summary>
    public static void BringBack(Visit visit, MiniEventInfo info)
    {
        if (!info.SB_isSocial || !info.SB_hasClaimedBingoOnce || visit.NowMs >= info.endTime)
            return;
        var claims = visit.Own<TeamRecord>();
        // An empty entry is enough to mark a chest as paid, and TryAdd leaves gifts that are
        // already noted.
        foreach (int place in info.SB_openedPersonal)
            claims.personal.TryAdd(place, []);
        foreach (int place in info.SB_openedTeam)
            claims.team.TryAdd(place, []);
        // The board starts now, without a queue. The score is the number of claimed shapes on the
        // present card, at least 1: a fresh card gives 1, one with 3 claimed gives 3.
        visit.RaiseScore(visit.Join(s_kind, NameOf(info), visit.NowMs, info.endTime), Math.Max(info.rewards.Count(static reward => reward.claimed), 1));
    }

    /// <summary>
    /// Built from the start time alone, so the board can be found again from the event info.
    /// </summary>
    public static string NameOf(MiniEventInfo info) => $"bingo-{info.startTime}";

    /// <summary>
    /// A rank outside all tiers gives no prizes. Equal min and max fix the amount.
    /// </summary>
    private static IEnumerable<GiftConfig.GiftBucketReward> PrizesOf(ServerConfig.LeaderboardTierConfig[]? tiers, int rank) =>
        LeaguePrizeEntry.FindTier(rank, tiers ?? [], static tier => tier.rank) is >= 0 and var tier
            ? (tiers![tier].prizes ?? []).Select(static prize => new GiftConfig.GiftBucketReward { type = prize.type, stringId = prize.stringId ?? "", min = prize.count, max = prize.count })
            : [];

    /// <summary>
    /// With 3 reached and places 0 and 2 claimed, only the rewards of place 1 are left.
    /// </summary>
    private static IEnumerable<GiftConfig.GiftBucketReward> ChestsOf(QuestConfig.SocialBingoMilestone[]? milestones, int reached, Dictionary<int, GachaGiftItem[]> claims) =>
        (milestones ?? []).Take(reached).Where((_, i) => !claims.ContainsKey(i)).SelectMany(static milestone => milestone.rewards ?? []);
}
