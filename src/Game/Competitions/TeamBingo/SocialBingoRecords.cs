using Plumora.Game.Competitions;
using Plumora.Game.Economy;
using Plumora.Game.Player;

namespace srv;

public class SocialBingoStatusResponse : ResponseBase
{
    public SBTeamLog[] teamLog = [];
    public SBGiftEntry[] giftStatus = [];
    public SBMilestonesEntry[] personalMilestonesStatus = [];
    public SBMilestonesEntry[] teamMilestonesStatus = [];
    public SBPersonalLeague? personalLeague;
    public SBTeamLeague? teamLeague;
}

public class SBTeamLog
{
    public SocialBingoLogType type;
    public int ownerNameSeed;
    public int target;
    public bool isYourLog;
    public bool isLiked;
}

public class SBGiftEntry
{
    public SBGiftPlayer? player;
    public long nextSendGiftTime;
    public bool hasUnclaimedGift;
}

public class SBGiftPlayer
{
    public string facebookId = "";
    public int nameRandomSeed;
    public int imageRandomSeed;
}

public class SBMilestonesEntry
{
    public SBMilestonesRequirement[] requirements = [];
    public GiftConfig.GiftBucketReward[] rewards = [];
    public bool isClaimed;
}

public class SBMilestonesRequirement
{
    public SocialBingoMilestoneRequirementType type;
    public int value;
    public int progress;
}

public class SBPersonalLeague
{
    public string id = "";
    public LeaderboardEntry[] players = [];
    public int myIndex;
    public LeaderboardPrizeEntry[] prizeTiers = [];
    public bool hasPremiumBattlePass;
}

public class SBTeamLeague
{
    public string id = "";
    public SBTeamInfo[] teams = [];
    public int myTeamIndex;
    public LeaderboardPrizeEntry[] prizeTiers = [];
}

public class SBTeamInfo
{
    public int score;
    public int rank;
    public string name = "";
}

public class SB_MilestoneClaimResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}

public class SB_TeamLogClaimGiftResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}
