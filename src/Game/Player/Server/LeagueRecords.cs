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

public class PeakInfoResponse
{
    public string id = "";
    public string groupId = "";
    public int rank;
    public long endTime;
    public bool isLeaderboardReady;
    public string[] levelNames = [];
    public int currentLevelIndex;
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

public class LeaderboardResponse : ResponseBase
{
    public string id = "";
    public int limit;
    public LeaderboardEntry[] players = [];
    public int myIndex;
    public LeaderboardPrizeEntry[] prizeTiers = [];
}

public class SSLeaderboardResponse : ResponseBase
{
    public string id = "";
    public int limit;
    public LeaderboardEntry[] players = [];
    public int myIndex;
    public string configName = "";
    public LeaderboardPrizeEntry[] prizeTiers = [];
}

public class SSLeaderboardInfo
{
    public string id = "";
    public string groupId = "";
    public int rank;
    public long startTime;
    public long endTime;
    public bool isLeaderboardReady;
    public int strength;
}

public class LeaderboardEntry
{
    public string facebookId = "";
    public int imageRandomSeed;
    public int nameRandomSeed;
    public int rank;
    public int score;
    public bool hasPremiumBattlePass;
}

public class LeaderboardPrizeEntry
{
    public int rank;
    public LeaderboardPrize[] prizes = [];
}

public class LeaderboardPrize
{
    public Inventory.ItemTypes type;
    public string stringId = "";
    public int count;
}
