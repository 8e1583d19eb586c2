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
