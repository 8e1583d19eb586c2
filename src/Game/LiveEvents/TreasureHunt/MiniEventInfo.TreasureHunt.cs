using Plumora.Game.Economy;

namespace srv;

public partial class MiniEventInfo
{
    public int TH_dice;
    public int TH_point;
    public int TH_rank;
    public int[] TH_streakBonusDice = [];
    public int TH_streakProgress;
    public int TH_roadProgress;
    public int TH_lapFinished;
    public GiftConfig.GiftBucketReward[] TH_roadRewardList = [];
    public int[] TH_roadRewardIndexes = [];
    public GiftConfig.GiftBucketReward[] TH_chestRewardPool = [];
    public bool TH_chestEmpty;
    public long TH_chestEndTime;
    public int TH_chestGemPrice;
    public string TH_chestOfferProductID = "";
    public string TH_leaderboardID = "";
}
