using Plumora.Game.Economy;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Player;

public sealed partial class GameConfig
{
    public sealed class RoomConfig
    {
        public string? roomId;
        public RoomHatchling[]? roomHatchlings;
        public AmountInfo[]? duplicateOutfitAmounts;
        public CraftingPrice[]? craftPrices;
    }

    public sealed class RoomHatchling
    {
        public string? hatchling;
        public int unlockLevel;
        public bool initiallyInRoom;
        public HatchlingRewardItem[]? rewardItems;
    }

    public sealed class HatchlingRewardItem
    {
        public Inventory.ItemTypes type;
        public int min, max;

        /// <summary>Counts only for a level gift.</summary>
        public LevelBoundInventoryItem.LevelBoundItemTypes levelBoundType;

        public bool IsEnabledLevelBoundTypeInEditor() => type == Inventory.ItemTypes.LevelBoundInventoryItem;
    }

    public sealed class HatchlingRewardItems
    {
        public HatchlingRewardItem[]? rewards;
    }

    public sealed class ItemAmount
    {
        public Inventory.ItemTypes type;
        public int amount;
    }

    public sealed class AmountInfo
    {
        public OutfitInfo.Rarity2 rarity;
        public ItemAmount? amount;
    }

    public sealed class CraftingPrice
    {
        public OutfitInfo.Rarity2 rarity;
        public ItemAmount[]? costs;
    }

    public sealed class OfflineGachaConfig
    {
        public int maxLevel;
        public HatchlingRewardItems[]? rewardList;
    }

    public sealed class VideoReward
    {
        public string? videoRewardId;
        public Inventory.ItemTypes itemType;
        public LevelBoundInventoryItem.LevelBoundItemTypes levelBoundType;
        public int count;
    }

    public sealed class BoosterPrice
    {
        public Inventory.ItemTypes boosterType;
        public int price, initialCount, unlocksAtLevel;
    }

    public sealed class OutfitRarityCoinsReward
    {
        public OutfitInfo.Rarity2 rarity;
        public int coinsReward;
    }

    public sealed class GachaTypePrice
    {
        public Inventory.ItemTypes gachaType;
        public Inventory.ItemTypes coinsType;
        public int count;

        public static List<string> EditorGetGachaTypeNames() => Names(Inventory.IsGachaTokenType);

        public static List<string> EditorGetCoinsTypeNames() => Names(Inventory.IsCoinsType);

        private static List<string> Names(Func<Inventory.ItemTypes, bool> test) =>
            [.. Enum.GetValues<Inventory.ItemTypes>().Where(test).Select(type => type.ToString())];
    }

    public sealed class SpecialOfferData
    {
        public bool isEnabled = true;
        public string? productId;
        public int OfferValueInGems;
        public string? referenceProductId;
        public int gemLimit, startLevelForGemCheck, startLevelForNormalCheck, offerDurationInSeconds;
        public long globalEndTimeInSecondsSinceEpoch;

        public bool IsValid() => productId != null && offerDurationInSeconds != 0;
    }

    public sealed class TVRewardCampaignData
    {
        public bool isEnabled;
        public string? countryCode, platformName;
        public long startTime, endTime;
        public bool newUsersOnly;
        public ShopConfig.IapProductInfo? product;
    }

    public sealed class ExtraTurnsFromAdsData
    {
        public int consecutiveMoreTurnsFromAds, unlockLevel;
    }

    public sealed class ExtraTurnsData
    {
        public ExtraTurnsInfo[]? extraTurnsDefault;
        public ExtraTurnsVariant[]? extraTurnsVariants;
    }

    public sealed class ExtraTurnsVariant
    {
        public string? id;
        public ExtraTurnsInfo[]? extraTurnsInfo;
    }

    public sealed class ExtraTurnsInfo
    {
        public int turnsCount, priceHardCoins;
        public Inventory.ItemTypes[]? boosters;
    }
}
