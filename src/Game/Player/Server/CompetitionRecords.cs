using Plumora.Game.Player;

namespace srv;

public class GrandPrixInfo : ResponseBase
{
    public LeaderboardPrizeEntry[] grandPrixPrizeTiers = [];
    public int grandPrixFinishLine;
    public int grandPrixJoinIndex;
    public int grandPrixPoints;
    public int[] grandPrixLeaderboard = [];
}

public class ColorPartyInfo : ResponseBase
{
    public string id = "";
    public LeaderboardEntry[] players = [];
    public int myIndex;
    public string configName = "";
    public int competitorNumber;
    public LeaderboardPrizeEntry[] prizeTiers = [];
}

public class TreasureHuntLeaderboardResponse : ResponseBase
{
    public LeaderboardEntry[] players = [];
    public int myIndex;
    public LeaderboardPrizeEntry[] prizeTiers = [];
}
