/*
 * Keeps what a team does together and fills in the deeds of its made-up members. Open is the only
 * way to get a book: it finds the player's seat, then LiveOn replays what the rivals did since the
 * last look, in order of time. Likes and gifts change the counts in the shared BingoTeam, and Note
 * turns counts that meet a milestone into news. Bingos come from the board's scores for players,
 * and from m_rivalBingos for rivals.
 */
using Plumora.Backend.Boards;
using Plumora.Backend.Players;
using Plumora.Backend.Rivals;
using Plumora.Game.Competitions;
using Plumora.Game.Player;
using RequirementType = Plumora.Game.Competitions.SocialBingoMilestoneRequirementType;

namespace Plumora.Backend.Bingo;

/// <summary>
/// A player among the others of their team. Whatever any of them does is written here and nowhere else, so each takes from it what is
/// theirs with their own next request.
/// </summary>
internal sealed class TeamBook
{
    private const long MsPerMinute = 60_000;

    /// <summary>Whoever hasn't played for so long begins anew, and looks in on the others first.</summary>
    private static readonly TimeSpan s_pause = TimeSpan.FromMinutes(30);

    private readonly Visit m_visit;
    private readonly Boards.Board m_board;
    private readonly QuestConfig.BingoConfig m_rules;
    private readonly BingoTeam m_team;
    private readonly int[] m_seats;
    /// <summary>
    /// By seat, each rival's bingos since the board's start. LiveOn fills it at each opening, and
    /// Progress fails for a rival whose seat is missing.
    /// </summary>
    private readonly Dictionary<int, List<DateTime>> m_rivalBingos = [];

    private TeamBook(Visit visit, Boards.Board board, QuestConfig.BingoConfig rules, int me)
    {
        (m_visit, m_board, m_rules, Me) = (visit, board, rules, me);
        // Whole division cuts the board into teams: with 5 to a team, seat 13 is in team 2, which
        // has seats 10 to 14. Open has made sure that teamSize isn't 0.
        Number = me / rules.teamSize;
        m_seats = [.. Enumerable.Range(Number * rules.teamSize, rules.teamSize)];
        m_team = visit.Shared<BingoTeam>($"{board.key}/team/{Number}");
    }

    public int Me { get; }

    /// <summary>Of the team, on its board.</summary>
    public int Number { get; }

    /// <summary>
    /// In order of seats. The game names a teammate by the place in this list, so the order must
    /// stay the same between calls.
    /// </summary>
    public int[] Others => [.. m_seats.Where(seat => seat != Me)];

    public IReadOnlyList<BingoTeam.News> News => m_team.news;

    /// <summary>As many of the own chests, and of the team's, may be opened.</summary>
    public (int Personal, int Team) Reached => (m_team.Find(Me).reached, m_team.reached);

    /// <summary>None before the queue has ended, and for whoever isn't in a team there.</summary>
    public static TeamBook? Open(Visit visit, string id)
    {
        if (visit.FindBoard(id) is not { kind: TeamKind.Kind } board || visit.NowMs < board.start
            || TeamKind.RulesOf(visit.Settings) is not { teamSize: > 0 } rules || visit.FindSeat(board) is not { } seat)
        {
            return null;
        }

        var book = new TeamBook(visit, board, rules, seat.number);
        book.LiveOn();
        return book;
    }

    /// <summary>Notes what the team has reached by now.</summary>
    public void Note()
    {
        foreach (int seat in m_seats)
            Note(seat, m_visit.Now);
    }

    public void Like(int place)
    {
        if (place < 0 || place >= m_team.news.Count)
            throw new RefusedCallException("There are no such news");
        // After the end a like changes nothing, and the call still succeeds.
        if (m_visit.NowMs < m_board.end)
            Like(Me, m_team.news[place]);
        Note();
    }

    /// <summary>A second one within the hour never leaves.</summary>
    public void Send(int other)
    {
        if (m_visit.NowMs < m_board.end)
            Send(Me, other, m_visit.Now);
        Note();
    }

    /// <summary>When the other may get the next gift, in ms; 0 for at once.</summary>
    public long NextGift(int other) => m_team.Find(Me).sent.TryGetValue(other, out long last) ? Math.Min(last, m_visit.NowMs) + m_rules.giftInterval * MsPerMinute : 0;

    public int CountGifts(int other) => m_team.Find(Me).waiting.GetValueOrDefault(other);

    public void TakeGift(int other)
    {
        // Keeps the count from falling below 0.
        if (CountGifts(other) == 0)
            throw new RefusedCallException("No gift of theirs is waiting");
        m_team.Find(Me).waiting[other]--;
    }

    public int Progress(bool isPersonal, RequirementType type) => isPersonal ? Progress(Me, type, m_visit.Now) : Progress(type, m_visit.Now);

    /// <summary>For testers: the others look in at once.</summary>
    public void CallOthers()
    {
        foreach (int seat in Others.Where(IsRival))
            LookIn(seat, m_visit.Now);
        Note();
    }

    /// <summary>Those who are made up have won their shapes, liked some news and sent some gifts since somebody looked last, each at their hour.</summary>
    private void LiveOn()
    {
        // A time of 0 marks a team that nobody has opened yet. The joins are written once, and the
        // replay begins at the board's start.
        if (m_team.time == 0)
        {
            m_team.news.AddRange(m_seats.Select(static seat => new BingoTeam.News { type = SocialBingoLogType.PlayerJoin, seat = seat }));
            m_team.time = m_board.start;
        }

        // Nothing happens to the rivals after the board's end, however late somebody looks.
        long until = Math.Min(m_visit.NowMs, m_board.end);
        var (from, to) = (ToTime(m_team.time), ToTime(until));
        var moments = new List<(DateTime Time, int Seat, bool IsVisit)>();
        var people = m_visit.Settings.Crowd.Gather(m_board.key, BoardVisits.KindOf(m_board).GetSize(m_visit.Settings, m_board.league));
        foreach (int seat in m_seats.Where(IsRival))
        {
            // GetHabits draws from these by ref before FindBingos gets them, so changing the order
            // can change a rival's bingos.
            var draws = new Draws(people[seat].Seed);
            var habits = BoardVisits.KindOf(m_board).GetHabits(m_board.league, ref draws);
            // Played from the board's start each time, not from the last look, because the scores
            // need all bingos. Only the news are limited to what is new.
            PlayedLevel[] levels = [.. people[seat].Play(habits, ToTime(m_board.start), to)];
            m_rivalBingos[seat] = TeamKind.FindBingos(levels, draws);
            moments.AddRange(m_rivalBingos[seat].Select(time => (time, seat, false)));
            // A visit is the first level, or one more than 30 minutes after the level before.
            // Levels at 9:00, 9:20 and 9:55 make visits at 9:00 and 9:55.
            moments.AddRange(levels.Where((level, i) => i == 0 || level.Time - levels[i - 1].Time > s_pause).Select(level => (level.Time, seat, true)));
        }

        // What happened up to the last look is already written down, and repeating it would send
        // gifts again. The order matters too: news can only be liked by those who look in after
        // them.
        foreach (var (time, seat, isVisit) in moments.Where(moment => moment.Time > from).OrderBy(static moment => moment.Time).ThenBy(static moment => moment.Seat))
        {
            if (isVisit)
                LookIn(seat, time);
            Note(seat, time);
        }

        // Never moves back, so no hour is replayed.
        m_team.time = Math.Max(m_team.time, until);
        Note();
    }

    private void LookIn(int seat, DateTime time)
    {
        const double ShareLiked = 0.5, ShareGiven = 0.6;
        // Drawn from board, seat and time, so a visit doesn't depend on who opens the book.
        var chance = Draws.For(m_board.key, seat, time.Ticks);
        // Like changes only the likes of a piece of news. Adding news inside this loop would break
        // it, which is why Note comes after the visit.
        foreach (var news in m_team.news)
        {
            if (chance.NextShare() < ShareLiked)
                Like(seat, news);
        }

        foreach (int other in m_seats.Where(other => other != seat))
        {
            if (chance.NextShare() < ShareGiven)
                Send(seat, other, time);
        }
    }

    private void Like(int seat, BingoTeam.News news)
    {
        // Nobody likes their own news, and a second like of the same news isn't counted. News of
        // the whole team have no owner, so all may like them.
        if (news.seat != seat && news.likes.Add(seat))
            m_team.Find(seat).likes++;
    }

    private void Send(int seat, int other, DateTime time)
    {
        var sender = m_team.Find(seat);
        long now = ToMs(time);
        // With an interval of 60 minutes and a last gift at 10:00, one at 10:59 is dropped and one
        // at 11:00 goes out. A last gift dated later than this one doesn't hold it back.
        if (sender.sent.TryGetValue(other, out long last) && now >= last && now < last + m_rules.giftInterval * MsPerMinute)
            return;
        sender.sent[other] = now;
        sender.gifts++;
        var waiting = m_team.Find(other).waiting;
        waiting[seat] = waiting.GetValueOrDefault(seat) + 1;
    }

    private void Note(int seat, DateTime time)
    {
        var member = m_team.Find(seat);
        // Loops because one step can meet several milestones. With 1 reached and the next two met,
        // news with targets 1 and 2 are added and reached becomes 3. It never falls again.
        for (; IsNext(m_rules.personalMilestones, member.reached, type => Progress(seat, type, time)); member.reached++)
            m_team.news.Add(new BingoTeam.News { type = SocialBingoLogType.PlayerReach, seat = seat, target = member.reached });
        for (; IsNext(m_rules.teamMilestones, m_team.reached, type => Progress(type, time)); m_team.reached++)
            m_team.news.Add(new BingoTeam.News { type = SocialBingoLogType.TeamReach, target = m_team.reached });
    }

    /// <summary>
    /// Milestones are met strictly in order, and one without requirements counts as met at once.
    /// </summary>
    private static bool IsNext(QuestConfig.SocialBingoMilestone[]? milestones, int reached, Func<RequirementType, int> progress) =>
        reached < (milestones?.Length ?? 0) && Array.TrueForAll(milestones![reached].requirements ?? [], needed => progress(needed.type) >= needed.value);

    private int Progress(RequirementType type, DateTime time) => m_seats.Sum(seat => Progress(seat, type, time));

    /// <summary>
    /// Any other type counts bingos. A player's score is taken as it is now, whatever the time; a
    /// rival's bingos count only up to that time, plus what the board has given the seat.
    /// </summary>
    private int Progress(int seat, RequirementType type, DateTime time) => type switch
    {
        RequirementType.SendHelp => m_team.Find(seat).gifts,
        RequirementType.LikeLog => m_team.Find(seat).likes,
        _ => m_board.players.Find(player => player.number == seat) is { } player
            ? player.score
            : m_rivalBingos[seat].Count(bingo => bingo <= time) + m_board.given.GetValueOrDefault(seat),
    };

    /// <summary>
    /// A seat on the board without a player belongs to somebody made up.
    /// </summary>
    private bool IsRival(int seat) => !m_board.players.Exists(player => player.number == seat);

    private static DateTime ToTime(long ms) => DateTime.UnixEpoch.AddMilliseconds(ms);

    /// <summary>
    /// DateTimeOffset reads a time that isn't marked as UTC as local time, so such a time would be
    /// shifted. ToTime gives UTC.
    /// </summary>
    private static long ToMs(DateTime time) => new DateTimeOffset(time).ToUnixTimeMilliseconds();
}
