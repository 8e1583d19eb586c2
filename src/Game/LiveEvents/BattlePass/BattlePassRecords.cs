using Plumora.Game.Economy;

namespace srv;

public class BattlePassMilestoneRewardInfo
{
    public int score;
    public GiftConfig.GiftBucketReward[] freeRewards = [];
    public GiftConfig.GiftBucketReward[] premiumRewards = [];
}

public class BattlePassRepeatMilestoneRewardInfo
{
    public int score;
    public GiftConfig.GiftBucketReward[] rewards = [];
}

public class BattlePassMilestoneClaimResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}
