using Plumora.Game.Player;

namespace srv;

public class LeagueInfo
{
    public string id = "";
    public long groupId;
    public int rank;
    public long startTime;
    public long endTime;
    public bool isLeaderboardReady;
    public bool welcomeReward;
}

public class LeagueResponse : ResponseBase
{
    public string id = "";
    public int limit;
    public LeaderboardEntry[] players = [];
    public int myIndex;
    public string configName = "";
    public LeaderboardPrizeEntry[] prizeTiers = [];
    public int promotedLowestRank;
    public int demotedHighestRank;
}

public class ClaimLeagueResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
    public int prevLeague;
    public int rank;
}
