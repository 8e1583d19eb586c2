using Plumora.Game.Economy;
using Plumora.Game.LiveEvents;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using RequirementType = Plumora.Game.Competitions.SocialBingoMilestoneRequirementType;

namespace Plumora.Game.Competitions;

/// <summary>What the screen of a team shows when it is opened by itself.</summary>
public static class MadeUpTeam
{
    private const int Me = 2;

    private static readonly string[] s_teams = ["Pelumo", "Tarilo", "Nomiba", "Sarule", "Viloto"];

    public static void Schedule()
    {
        var info = MadeUpBingo.Make();
        (info.SB_isSocial, info.SB_teamSize, info.SB_teamLeagueSize, info.SB_giftInterval, info.SB_hasClaimedBingoOnce, info.SB_socialBingoID) = (true, 5, 5, 60, true, "exhibit");
        MadeUpEvents.Run(info);
    }

    public static SocialBingoStatusResponse Make(DateTime now) => new()
    {
        teamLog =
        [
            .. Enumerable.Range(0, 5).Select(static seat => MakeNews(SocialBingoLogType.PlayerJoin, seat, 0, isLiked: seat is 1 or Me)),
            MakeNews(SocialBingoLogType.PlayerReach, 0, 0, isLiked: true), MakeNews(SocialBingoLogType.PlayerReach, Me, 0, isLiked: false),
            MakeNews(SocialBingoLogType.PlayerReach, 4, 0, isLiked: false), MakeNews(SocialBingoLogType.TeamReach, -1, 0, isLiked: false), MakeNews(SocialBingoLogType.PlayerReach, 0, 1, isLiked: false),
        ],
        giftStatus =
        [
            .. Enumerable.Range(0, 5).Where(static seat => seat != Me).Select(seat => new SBGiftEntry
            {
                player = new SBGiftPlayer { nameRandomSeed = NameOf(seat), imageRandomSeed = FaceOf(seat) }, hasUnclaimedGift = seat % 3 == 0,
                nextSendGiftTime = seat == 1 ? new DateTimeOffset(now.AddMinutes(38)).ToUnixTimeMilliseconds() : 0,
            }),
        ],
        personalMilestonesStatus =
        [
            MakeMilestone(isClaimed: true, (RequirementType.BingoCount, 3, 1)),
            MakeMilestone(isClaimed: false, (RequirementType.BingoCount, 3, 3), (RequirementType.SendHelp, 5, 4), (RequirementType.LikeLog, 2, 2)),
            MakeMilestone(isClaimed: false, (RequirementType.BingoCount, 3, 6), (RequirementType.SendHelp, 5, 8), (RequirementType.LikeLog, 2, 5)),
        ],
        teamMilestonesStatus =
        [
            MakeMilestone(isClaimed: false, (RequirementType.BingoCount, 9, 5)),
            MakeMilestone(isClaimed: false, (RequirementType.BingoCount, 9, 15), (RequirementType.SendHelp, 14, 12), (RequirementType.LikeLog, 6, 8)),
            MakeMilestone(isClaimed: false, (RequirementType.BingoCount, 9, 25), (RequirementType.SendHelp, 14, 24), (RequirementType.LikeLog, 6, 16)),
        ],
        personalLeague = new SBPersonalLeague
        {
            id = "exhibit", myIndex = 1, prizeTiers = [MakeTier(1, 5, ItemTypes.UnlimitedLives), MakeTier(2, 3, ItemTypes.BoosterHammer), MakeTier(3, 2), MakeTier(4, 0)],
            players = [.. ((int[])[0, Me, 4, 1, 3]).Select(static (seat, place) => new LeaderboardEntry { nameRandomSeed = NameOf(seat), imageRandomSeed = FaceOf(seat), rank = place + 1, score = 4 - place, hasPremiumBattlePass = seat == 4 })],
        },
        teamLeague = new SBTeamLeague
        {
            id = "exhibit", myTeamIndex = 1, prizeTiers = [MakeTier(1, 10, ItemTypes.BoosterHulvar), MakeTier(2, 5, ItemTypes.BoosterHammer), MakeTier(3, 3), MakeTier(4, 0)],
            teams = [.. s_teams.Select(static (name, place) => new SBTeamInfo { name = name, rank = place + 1, score = 14 - 3 * place })],
        },
    };

    private static int NameOf(int seat) => 31 + seat * 7919;

    private static int FaceOf(int seat) => seat % 4 * 1_000_000 + (seat + 1) * 10_000 + 1;

    private static SBTeamLog MakeNews(SocialBingoLogType type, int seat, int target, bool isLiked) =>
        new() { type = type, ownerNameSeed = NameOf(seat), target = target, isLiked = isLiked, isYourLog = seat == Me };

    private static SBMilestonesEntry MakeMilestone(bool isClaimed, params (RequirementType Type, int Progress, int Value)[] needed) => new()
    {
        isClaimed = isClaimed,
        requirements = [.. needed.Select(static entry => new SBMilestonesRequirement { type = entry.Type, progress = entry.Progress, value = entry.Value })],
        rewards = [new GiftConfig.GiftBucketReward { type = ItemTypes.BirdCoin, min = 75 }, new GiftConfig.GiftBucketReward { type = ItemTypes.BoosterHammer, min = 1 }],
    };

    private static LeaderboardPrizeEntry MakeTier(int rank, int gems, ItemTypes? more = null) => new()
    {
        rank = rank,
        prizes = [.. gems > 0 ? [new LeaderboardPrize { type = ItemTypes.HardCoin, count = gems }] : Array.Empty<LeaderboardPrize>(), .. more is { } type ? [new LeaderboardPrize { type = type, count = 1 }] : Array.Empty<LeaderboardPrize>()],
    };
}
