using Plumora.Board;
using Plumora.Game.Economy;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed class Data
    {
        public List<LevelPool> levelPools = [];
        public MiniEventConfig? eventConfig;
    }

    public sealed class LevelPool
    {
        public string? name;
        public List<string>? levels;
    }

    public sealed class MiniEventConfig
    {
        public BingoConfig[]? bingoConfigs;
        public StreakConfig[]? streakConfigs;
        public TowerConfig[]? towerConfigs;
        public CollectEventConfig[]? collectConfigs;
        public SuperStreakConfig[]? superStreakConfigs;
        public FirstTryRewardConfig[]? firstTryRewardConfigs;
        public BattlePassConfig[]? battlePassConfigs;
        public MicroMissionConfig[]? microMissionConfigs;
        public GlintGeneratorConfig[]? glintGeneratorConfigs;
        public RaidConfig[]? raidConfigs;
        public PiggyBankConfig[]? piggyBankConfigs;
        public ColorPartyConfig[]? colorPartyConfigs;
        public TreasureHuntConfig[]? treasureHuntConfigs;
    }

    public sealed class BingoConfig
    {
        public const int FIELD_SIZE = 25;
        public string? id;
        public int size = 25;
        public int initialTokens = 3;
        public int tokenWeight, maximumTokens;
        public RewardList[]? rewards2;
        public bool isSocial;
        public int teamSize, teamLeagueSize;
        public GiftConfig.GiftBucketReward[]? listGiftRewards;
        public int giftInterval;
        public SocialBingoMilestone[]? personalMilestones, teamMilestones;
        public ServerConfig.LeaderboardTierConfig[]? personalLeaguePrizeTiers, teamLeaguePrizeTiers;
    }

    public sealed class RewardList
    {
        public Reward[]? rewards;
    }

    public sealed class Reward
    {
        public BingoPattern pattern;
        public GiftConfig.GiftBucketReward[]? rewards;
    }

    public sealed class SocialBingoMilestone
    {
        public SocialBingoMilestoneRequirement[]? requirements;
        public GiftConfig.GiftBucketReward[]? rewards;
    }

    public sealed class SocialBingoMilestoneRequirement
    {
        public SocialBingoMilestoneRequirementType type;
        public int value;
    }

    public sealed class StreakConfig
    {
        public string? id;
        public bool isGenerous = true;
        public StreakBenefit[]? benefits;
    }

    public sealed class StreakBenefit
    {
        public int scoreBonus, extraMoves;
        public Inventory.ItemTypes[]? boosters;
        public string? outfitId;
    }

    public sealed class SuperStreakConfig
    {
        public string? id;
        public SuperStreakBenefit[]? streakRewards;
        public SuperStreakBenefit? streakRewardsRepeat;
        public bool isSocial;
    }

    public sealed class SuperStreakBenefit
    {
        public int streakMilestone;
        public Inventory.ItemTypes[]? boosters;
        public GiftConfig.GiftBucketReward[]? oneTimeRewards;
    }

    public sealed class SuperStreakReward
    {
        public Inventory.ItemTypes type;
        public int count;
    }

    public sealed class GlintGeneratorConfig
    {
        public string? id;
        public GlintGeneratorAffectedArea affectedArea;
    }

    public sealed class RaidConfig
    {
        public string? id;
        public int raidTokenWeight, raidTokenPerGems;
        public string? dailyOffer, weeklyOffer, unlimitedOffer;
        public RaidShopItem[]? raidShopItems;
    }

    public sealed class RaidShopItem
    {
        public string? bucketID, name;
        public RaidShopItemChestType type;
        public GiftConfig.GiftBucketReward[]? reward;
        public int stock, price;
    }

    public sealed class PiggyBankConfig
    {
        public string? id;
        public int thresholdLv1WinRequire, thresholdLv2WinRequire;
        public string? thresholdLv1ProductID, thresholdLv2ProductID;
        public int goldenEggPBRequire;
        public string? goldenEggProductID;
    }

    public sealed class MicroMissionConfig
    {
        public string? id;
        public MicroMission[]? missionList;
        public bool isSocial;
        public SocialMissionType socialMissionType;
        public int socialLevelCompletionValue, socialExtremeNightmareLevelCompletionValue, grandPrixFinishLine, grandPrixDuration;
        public int[]? grandPrixSchedule;
        public ServerConfig.LeaderboardTierConfig[]? grandPrixPrizeTiers;
    }

    public sealed class MicroMission
    {
        public TileObject.Type target;
        public MicroMissionSpecialTarget specialTarget;
        public int value, duration;
        public GiftConfig.GiftBucketReward[]? rewards;
    }

    public sealed class BattlePassConfig
    {
        public string? id, premiumProductId, outOfMovesPremiumProductId;
        public BattlePassScoringRule scoringRule;
        public BattlePassBenefit[]? milestoneRewards;
        public BattlePassRepeatBenefit? repeatRewards;
        public int freeTokenDoublerDuration, midSeasonTokenDoublerStart, midSeasonTokenDoublerDuration;
    }

    public sealed class BattlePassBenefit
    {
        public int score;
        public GiftConfig.GiftBucketReward[]? freeRewards, premiumRewards;
    }

    public sealed class BattlePassRepeatBenefit
    {
        public int score;
        public GiftConfig.GiftBucketReward[]? rewards;
    }

    public sealed class FirstTryRewardConfig
    {
        public string? id;
        public FirstTryReward? bonusPercentage;
    }

    public sealed class FirstTryReward
    {
        public int bonusForNormalLevelPercentage, bonusForHardLevelPercentage, bonusForSuperHardLevelPercentage;
        public bool isAffectCoin, isAffectFeather, isAffectBingoToken;
    }

    public sealed class TowerConfig
    {
        public string? id;
        public int entryPrice, entryCooldownMinutes, adsCount;
        public int[]? costToContinue;
        public TowerFloor[]? floors;
    }

    public sealed class TowerFloor
    {
        public TowerFloorType floorType;
        public int failWeight, failCount, rewardAmount;
        public GiftConfig.GiftBucketReward[]? rewards;
    }

    public sealed class CollectEventConfig
    {
        public string? id;
        public int tokenWeight, tokenValue;
        public RewardTier[]? tiers;
        public RewardTier? bonusTier;
    }

    public sealed class RewardTier
    {
        public string? bucketId;
        public ChestType chest;
        public int tokens;
        public GiftConfig.GiftBucketReward[]? rewards;
    }

    public sealed class ColorPartyConfig
    {
        public string? id;
        public int competitionDuration, competitorNumber, pointPerBird;
        public ServerConfig.LeaderboardTierConfig[]? prizeTiers;
    }

    public sealed class TreasureHuntConfig
    {
        public string? id;
        public int[]? streakBonusDice;
        public GiftConfig.GiftBucketReward[]? roadRewardList;
        public int chestDuration;
        public GiftConfig.GiftBucketReward[]? chestRewardPool;
        public int chestGemPrice;
        public string? chestOfferProductID;
        public int leaderboardScope;
        public ServerConfig.LeaderboardTierConfig[]? prizeTiers;
    }
}
