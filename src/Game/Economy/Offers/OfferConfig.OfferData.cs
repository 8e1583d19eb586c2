namespace Plumora.Game.Economy;

public sealed partial class OfferConfig
{
    /// <summary>How an offer is sold and shown.</summary>
    public enum OfferType
    {
        NormalOffer = 0,

        /// <summary>A step of a chain that costs nothing.</summary>
        FreeOffer = 1,

        /// <summary>A chain of offers that are taken one after the other.</summary>
        StepUpOffer = 2,

        GemOffer = 3,
        BattlePass = 4,
        RaidDaily = 5,
        RaidWeekly = 6,
        RaidUnlimited = 7,
        PiggyBank = 8,
        GoldenEgg = 9,
    }

    /// <summary>Which screen shows it.</summary>
    public enum OfferLocation
    {
        Home = 0,
        TreasureHunt = 1,
        BattlePass = 2,
    }

    public enum OfferTheme
    {
        Generic = 0,
        Seasonal = 1,
    }

    /// <summary>Moments of play that can bring up an offer.</summary>
    public enum TriggerPoint
    {
        None = 0,

        /// <summary>The offers have arrived.</summary>
        Launch = 1,

        CompleteAnyLevel = 100,
        CompleteSpecificLevel = 101,
        CompleteSpecificLevelName = 102,
        LevelsFailed = 200,
        GemThresholdReached = 201,
        OutOfLives = 202,
    }

    public sealed partial class OfferData
    {
        public string? uniqueOfferId;

        /// <summary>In the shop and in the store alike.</summary>
        public string? productId;

        /// <summary>What its price for a gem is compared with.</summary>
        public string? referenceProductId;

        /// <summary>What all of it is worth in gems; below 1 its gems alone count.</summary>
        public int referenceGemValue;

        /// <summary>Text id.</summary>
        public string? offerDescriptionTID;

        public int minimumLevelCompleted;
        public bool showCountdownTimer;
        public TriggerPoint triggerPoint;

        /// <summary>Names of pictures, as <see cref="ShopSpriteMapping"/> knows them.</summary>
        public string? backgroundType, buttonBackgroundType, buttonIconType;

        /// <summary>Counted from 1.</summary>
        public int specificLevelIndex;

        public string? specificLevelName;

        /// <summary>Lost levels in a row.</summary>
        public int levelFailThreshold;

        public int gemThreshold;
        public int offerDurationInSeconds;

        /// <summary>Counted from the end of its time, also when it was bought before.</summary>
        public int cooldownAfterPurchaseInSeconds;

        /// <summary>The highest comes first.</summary>
        public int priority;

        public OfferType offerType;
        public OfferLocation offerLocation;

        /// <summary>The steps of a chain.</summary>
        public List<string>? childOffers;

        public OfferTheme offerTheme;

        /// <summary>It begins when it opens by itself on the island; otherwise at once, and only its button shows it.</summary>
        public bool homeAutoPopup = true;

        public int gemPrice;

        /// <summary>The first choice for who has no moves left.</summary>
        public bool overrideOnContinueScreen;

        public static OfferData? GetOfferData(OfferData[]? offers, string? id) => Array.Find(offers ?? [], offer => offer.uniqueOfferId == id);
    }
}
