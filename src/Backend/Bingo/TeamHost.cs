/*
 * Answers the calls of the team screen. Each call first opens the player's TeamBook, which brings
 * the team up to the present, and then reads from it or changes it. Tell gathers the whole screen
 * for a board named by its id, while likes, gifts and chests go through Need and so concern only
 * the current event. The game names news, teammates and milestones by their place in the lists
 * that Tell sends, so those lists and the calls must keep the same order. Opened chests are
 * remembered in the player's TeamRecord.
 */
using Plumora.Backend.Boards;
using Plumora.Backend.Players;
using Plumora.Game.Competitions;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Bingo;

/// <summary>Answers the screen of a team: its news, its chests, its places, and the gifts that all send each other.</summary>
internal sealed class TeamHost : FeatureHost
{
    private const string Sender = "bingo_team";

    public override void AddCalls(CallBook calls)
    {
        // The only call that names its board, so it can also show one whose event is no longer the
        // current one.
        calls.Add("/event/bingo/getsocialbingostatus", static (visit, call) => Tell(visit, call.Text("socialBingoID")));
        calls.Add("/event/bingo/claimPersonalMilestone", static (visit, call) => OpenChest(visit, isPersonal: true, call.Number("index")));
        calls.Add("/event/bingo/claimTeamMilestone", static (visit, call) => OpenChest(visit, isPersonal: false, call.Number("index")));
        calls.Add("/event/bingo/claimgift", static (visit, call) => OpenGift(visit, call.Number("index")));
        // The index is the place in the whole list of news, which only grows, so it still fits
        // when others have added some meanwhile.
        calls.AddRepeatable("/event/bingo/likelog", static (visit, call) => Need(visit).Like(call.Number("index")));
        calls.AddRepeatable("/event/bingo/sendgift", static (visit, call) =>
        {
            // The same book finds the teammate and sends the gift, so the rivals' hours are
            // replayed only once for the call.
            var book = Need(visit);
            book.Send(FindOther(book, call.Number("index")));
        });
        calls.Add("/dev/bingo", static (visit, call) => TeamSwitches.Change(visit, call), onlyWithCheats: true);
    }

    /// <summary>The team in which the player is now.</summary>
    internal static TeamBook Need(Visit visit) =>
        visit.Player.Events.Find(QuestConfig.MiniEventType.Bingo) is { SB_isSocial: true } info && TeamBook.Open(visit, TeamBingo.NameOf(info)) is { } book
            ? book
            : throw new RefusedCallException("The player is in no team");

    /// <summary>
    /// The place counts teammates without the player. For seat 11 in a team with seats 10 to 14,
    /// the others are 10, 12, 13 and 14, so place 1 means seat 12. The gift list in Tell has the
    /// same order.
    /// </summary>
    private static int FindOther(TeamBook book, int place) =>
        place >= 0 && place < book.Others.Length ? book.Others[place] : throw new RefusedCallException("There is nobody in this place");

    private static SocialBingoStatusResponse Tell(Visit visit, string id)
    {
        // Open comes first here too: it gives no book before the board starts or to someone
        // without a seat, and it writes the rivals' latest deeds before the places are looked up.
        if (TeamBook.Open(visit, id) is not { } book || visit.FindBoard(id) is not { } board || TeamKind.RulesOf(visit.Settings) is not { } rules)
            throw new RefusedCallException("The player was never in this team");
        if (visit.NowMs >= board.end)
            board.isFinal = true;
        // Taken once and used for the news, the gifts and both leagues, so names and ranks in one
        // answer agree.
        var places = TeamPlaces.Look(visit, board, book, rules);
        var claims = visit.Own<TeamRecord>();
        return new SocialBingoStatusResponse
        {
            teamLog = [.. book.News.Select(news => Tell(news, book, places))],
            giftStatus =
            [
                .. book.Others.Select(other => Array.Find(places.Team, row => row.Seat == other)!).Select(row => new SBGiftEntry
                {
                    player = new SBGiftPlayer { nameRandomSeed = row.NameSeed, imageRandomSeed = row.ImageSeed },
                    nextSendGiftTime = book.NextGift(row.Seat),
                    hasUnclaimedGift = book.CountGifts(row.Seat) > 0,
                }),
            ],
            personalMilestonesStatus = Tell(rules.personalMilestones, claims.personal, type => book.Progress(isPersonal: true, type)),
            teamMilestonesStatus = Tell(rules.teamMilestones, claims.team, type => book.Progress(isPersonal: false, type)),
            personalLeague = new SBPersonalLeague
            {
                id = $"{board.key}/{book.Number}",
                players = [.. places.Team.Select(static row => row.Tell())],
                myIndex = places.MyIndex,
                prizeTiers = [.. (rules.personalLeaguePrizeTiers ?? []).Select(BoardsHost.Tell)],
                hasPremiumBattlePass = places.Team[places.MyIndex].HasPass,
            },
            teamLeague = new SBTeamLeague
            {
                id = board.key, teams = places.Teams, myTeamIndex = places.MyTeamIndex, prizeTiers = [.. (rules.teamLeaguePrizeTiers ?? []).Select(BoardsHost.Tell)],
            },
        };
    }

    /// <summary>What all have reached is nobody's own: the game has no words for that.</summary>
    private static SBTeamLog Tell(BingoTeam.News news, TeamBook book, TeamPlaces places) => new()
    {
        type = news.type,
        target = news.target,
        ownerNameSeed = Array.Find(places.Team, row => row.Seat == news.seat)?.NameSeed ?? 0,
        isYourLog = news.seat == book.Me,
        isLiked = news.seat == book.Me ? news.likes.Count > 0 : news.likes.Contains(book.Me),
    };

    /// <summary>
    /// A milestone counts as claimed when its place is a key in claims, even if the gifts noted
    /// there are empty, as after BringBack. Progress is sent as it is and can be higher than the
    /// value needed.
    /// </summary>
    private static SBMilestonesEntry[] Tell(
        QuestConfig.SocialBingoMilestone[]? milestones, Dictionary<int, GachaGiftItem[]> claims, Func<SocialBingoMilestoneRequirementType, int> progress) =>
    [
        .. (milestones ?? []).Select((milestone, i) => new SBMilestonesEntry
        {
            requirements =
            [
                .. (milestone.requirements ?? []).Select(needed => new SBMilestonesRequirement { type = needed.type, value = needed.value, progress = progress(needed.type) }),
            ],
            rewards = milestone.rewards ?? [],
            isClaimed = claims.ContainsKey(i),
        }),
    ];

    /// <summary>Asked again, it shows what was in there and pays nothing.</summary>
    private static SB_MilestoneClaimResponse OpenChest(Visit visit, bool isPersonal, int place)
    {
        var book = Need(visit);
        var claims = visit.Own<TeamRecord>().Claims(isPersonal);
        // Asked before the check of what is reached, so a chest opened once gives the same answer
        // again. A chest that BringBack marked shows an empty list.
        if (claims.TryGetValue(place, out var paid))
            return new SB_MilestoneClaimResponse { giftItems = paid };
        // Can't be null here: Need only gives a book when these rules exist.
        var rules = TeamKind.RulesOf(visit.Settings)!;
        // With 2 reached, places 0 and 1 can be opened. Reached comes from the milestones already
        // noted by the book, not from a new count.
        if (place < 0 || place >= (isPersonal ? book.Reached.Personal : book.Reached.Team))
            throw new RefusedCallException("The milestone isn't reached");
        var milestone = (isPersonal ? rules.personalMilestones : rules.teamMilestones)![place];
        // Grant runs before its result is stored, so if it throws, the chest stays unopened and
        // can be asked for again.
        return new SB_MilestoneClaimResponse { giftItems = claims[place] = visit.Rewards.Grant((milestone.rewards ?? []).Select(visit.Rewards.Draw), Sender) };
    }

    private static SB_TeamLogClaimGiftResponse OpenGift(Visit visit, int place)
    {
        var book = Need(visit);
        // Takes one gift off the count, or refuses if none waits, before a prize is drawn. Three
        // waiting gifts from one teammate therefore need three calls.
        book.TakeGift(FindOther(book, place));
        return new SB_TeamLogClaimGiftResponse { giftItems = visit.Rewards.Grant([visit.Rewards.DrawOne(TeamKind.RulesOf(visit.Settings)!.listGiftRewards ?? [])], Sender) };
    }
}
