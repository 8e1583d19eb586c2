using Plumora.Board;
using Plumora.Game.Economy;
using Plumora.Game.Player;

namespace srv;

public class BingoRewardInfo
{
    public QuestConfig.BingoPattern pattern;
    public List<GiftConfig.GiftBucketReward> prizes2 = [];
    public bool claimed;
}

public class DreamSession
{
    public string id = "";
    public int outcome;
    public DreamOutcome[] outcomes = [];
    public List<GachaGiftItem> rewards = [];
    public int adsTotal;
    public int adsWatched;
}

public class DreamFloor
{
    public QuestConfig.TowerFloorType floorType;
    public int choiceCount;
}

public class DreamOutcome
{
    public int outcomeId;
    public int floor;
    public int costContinue;
    public GachaGiftItem? mainReward;
    public GachaGiftItem[] otherOptions = [];
}

public class RewardTierResponse
{
    public QuestConfig.ChestType chest;
    public List<GiftConfig.GiftBucketReward> rewards = [];
}

public class FirstTryRewardInfo
{
    public int bonusForNormalLevelPercentage;
    public int bonusForHardLevelPercentage;
    public int bonusForSuperHardLevelPercentage;
    public bool isAffectCoin;
    public bool isAffectFeather;
    public bool isAffectBingoToken;

    public FirstTryRewardInfo CloneFirstTryReward() => (FirstTryRewardInfo)MemberwiseClone();
}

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

public class MicroMissionInfo
{
    public TileObject.Type target;
    public MicroMissionSpecialTarget specialTarget;
    public int value;
    public GiftConfig.GiftBucketReward[] rewards = [];
    public int index;
    public int progress;
    public long startTime;
    public long endTime;
}

public class RaidOfferResponse
{
    public string offerID = "";
    public long endTime;
}

public class RaidShopItemResponse
{
    public string bucketID = "";
    public GiftConfig.GiftBucketReward[] bucketRewards = [];
    public string name = "";
    public RaidShopItemChestType type;
    public GiftConfig.GiftBucketReward[] reward = [];
    public int stock;
    public int price;
    public int purchased;
}
