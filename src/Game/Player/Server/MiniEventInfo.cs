using Plumora.Game.Economy;
using Plumora.Game.Player;

namespace srv;

/// <summary>One scheduled event of any kind; each kind has members of its own.</summary>
public partial class MiniEventInfo
{
    public QuestConfig.MiniEventType type;
    public long startTime;
    public long endTime;

    public int bingoTokenWeight;
    public int bingoMaximumTokens;
    public int[] numbers = [];
    public bool[] opened = [];
    public BingoRewardInfo[] rewards = [];

    public bool isGenerousStreak;
    public StreakBenefitInfo[] streakBenefits = [];

    public long nextFreeEntry;
    public int entryCost;
    public DreamFloor[] floors = [];
    public DreamSession? currentSession;

    public int tokenWeight;
    public int tokenValue;
    public int tokens;
    public int baseTier;
    public int baseTierAmount;
    public int bonusTier;
    public int progressStart;
    public int progressEnd;
    public QuestConfig.ChestType[] baseChestTypes = [];
    public QuestConfig.ChestType bonusChestType;
    public RewardTierResponse[] baseTierRewards = [];
    public RewardTierResponse? bonusTierRewards;

    public SuperStreakBenefitInfo[] streakRewards = [];
    public SuperStreakBenefitInfo? streakRewardsRepeat;
    public int currentProgress;
    public int maxProgress;
    public int lifetimeMaxProgress;
    public bool isSocial;
    public SSLeaderboardInfo? leaderboardInfo;

    public FirstTryRewardInfo? bonusPercentage;

    public int progress;
    public int milestone;
    public string premiumProductId = "";
    public string outOfMovesPremiumProductId = "";
    public BattlePassScoringRule scoringRule;
    public bool premiumUnlocked;
    public BattlePassMilestoneRewardInfo[] milestoneRewards = [];
    public BattlePassRepeatMilestoneRewardInfo? repeatRewards;
    public bool[] milestoneFreeRewardsClaimed = [];
    public bool[] milestonePremiumRewardsClaimed = [];
    public int repeatRewardsUnclaimed;
    public int SBP_midSeasonTokenDoublerStart;
    public int SBP_midSeasonTokenDoublerDuration;
    public bool SBP_claimedFreeTokenDoubler;
    public long SBP_tokenDoublerEndTime;

    public MicroMissionInfo? currentMission;
    public int boostFactor;
    public long boostEndTime;
    public bool SME_isSocial;
    public SocialMissionType SME_missionType;
    public int SME_levelCompletionValue;
    public int SME_extremeNightmareLevelCompletionValue;
    public bool SME_grandPrixAvailable;
    public long SME_grandPrixEndTime;
    public bool SME_grandPrixJoined;
    public string SME_grandPrixID = "";
    public int SME_grandPrixScheduleIndex;

    public GlintGeneratorAffectedArea affectedArea;
    public int streakProgress;

    public int raidTokenWeight;
    public int raidTokenPerGems;
    public int raidTokenInventory;
    public int raidLevelIndex;
    public int raidRepeatLevelIndex;
    public int raidRepeatCycleCount;
    public string[] raidLevelPools = [];
    public string[] raidRepeatLevelPools = [];
    public RaidOfferResponse[] raidOffers = [];
    public RaidShopItemResponse[] raidShopItems = [];

    public bool SB_isSocial;
    public int SB_teamSize;
    public int SB_teamLeagueSize;
    public int SB_giftInterval;
    public bool SB_hasClaimedBingoOnce;
    public string SB_socialBingoID = "";

    public int PB_thresholdLv1WinRequire;
    public int PB_thresholdLv2WinRequire;
    public string PB_thresholdLv1ProductID = "";
    public string PB_thresholdLv2ProductID = "";
    public int PB_goldenEggPBRequire;
    public string PB_goldenEggProductID = "";
    public int PB_piggyBankProgress;
    public int PB_goldenEggProgress;
    public int PB_piggyBankThresholdLv1ReachCount;
    public int PB_piggyBankThresholdLv2ReachCount;
    public int PB_piggyBankGoldenEggReachCount;

    public int CP_competitionDuration;
    public int CP_pointPerBird;
    public bool CP_competitionJoined;
    public string CP_competitionID = "";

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
