using Plumora.Game.Player;

namespace srv;

public class LeaderboardResponse : ResponseBase
{
    public string id = "";
    public int limit;
    public LeaderboardEntry[] players = [];
    public int myIndex;
    public LeaderboardPrizeEntry[] prizeTiers = [];
}

public class ClaimLeaderboardResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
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
