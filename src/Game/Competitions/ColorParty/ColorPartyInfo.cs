using Plumora.Game.Player;

namespace srv;

public class ColorPartyInfo : ResponseBase
{
    public string id = "";
    public LeaderboardEntry[] players = [];
    public int myIndex;
    public string configName = "";
    public int competitorNumber;
    public LeaderboardPrizeEntry[] prizeTiers = [];
}
