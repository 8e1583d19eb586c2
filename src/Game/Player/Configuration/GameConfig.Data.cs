namespace Plumora.Game.Player;

public sealed partial class GameConfig
{
    public sealed partial class ConfigData
    {
        public int initialHardCoins = 100;
        public int initialBirdCoins = 100;
        public int levelExtraTurns = 3;
        public int priceOfExtraTurns = 10;
        public int fbConnectHardCoins = 10;
        public int birdCoinsPerLevelComplete = 500;
        public int coinsPerRemainingTurn = 10;
        public int[]? coinsPerUnusedBird;
        public int maxLivesCount = 5;
        public int livesEnabledAtLevel = 22;
        public int refillLivesCost = 5;
        public int birdCoinsPerGems = 350;
        public BoosterPrice[]? boosterPrices;
        public VideoReward[]? videoRewards;
        public RoomConfig[]? roomConfigs;
        public OutfitRarityCoinsReward[]? outfitRarityCoinsReward;
        public GachaTypePrice[]? gachaPrices;
        public int freeGachaEnabledAtLevel = 10;
        public int videoRewardGachaEnabledAtLevel = 10;
        public OfflineGachaConfig? offlineGachaConfig;
        public bool ratingPromptEnabled = true;
        public bool localNotificationsEnabled = true;
        public bool localNotificationsTypeLivesFullEnabled = true;
        public bool localNotificationsTypeReEngagementEnabled = true;
        public bool localNotificationsTypeNewQuestAvailableEnabled = true;
        public bool localNotificationsTypeQuestEndingEnabled = true;
        public bool localNotificationsTypeChestAvailableEnabled = true;
        public bool localNotificationsTypeNewContentAvailableEnabled = true;
        public int localNotificationAlertTimeBeforeQuestEndsInSeconds = 3600;
        public int levelsUntilNotificationRegister = 10;
        public int daysUntilBirdsMissingYouNotification = 3;
        public int endOfContentCloseInNumberOfLevels = 50;
        public long promoFBOnStartCooldownSec = 259200;
        public long promoFBOnPurchaseCooldownSec = 43200;
        public string? ratingUrlIos;
        public string? ratingUrlGoogle;
        public string? ratingUrlAmazon;
        public string? appUrlIos;
        public string? appUrlGoogle;
        public string? appUrlAmazon;
        public bool isSupportEnabled = true;
        public string preRegProductId = "preregistration";
        public string promoProductIdPrefix = "promo_";
        public TVRewardCampaignData? tvRewardCampaign;
        public ExtraTurnsFromAdsData? extraTurnsFromAds;
        public SpecialOfferData? specialOffer;
        public ExtraTurnsData? extraTurnsData;
        public int rebootAfterMinutes;
    }
}
