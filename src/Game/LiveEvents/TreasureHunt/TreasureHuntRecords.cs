using Plumora.Game.Player;

namespace srv;

public class TreasureHuntLeaderboardResponse : ResponseBase
{
    public LeaderboardEntry[] players = [];
    public int myIndex;
    public LeaderboardPrizeEntry[] prizeTiers = [];
}

public class TreasureHuntClaimChestResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}
