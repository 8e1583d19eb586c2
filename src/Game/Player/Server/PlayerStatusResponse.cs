using System.Text.Json.Serialization;
using Plumora.Game.Player;

namespace srv;

/// <summary>Everything the server knows of one player.</summary>
public partial class PlayerStatusResponse : ResponseBase
{
    public string playerId = "";
    public int lastLevelIndex;
    public int snLevelIndex;
    public long islandTutorialProgress;

    /// <summary>None in an answer that tells of no player, such as a refusal. That isn't a player who owns nothing.</summary>
    [JsonConverter(typeof(InventoryListConverter))]
    public object[]? inventoryList;

    public long unlimitedLivesEnd;
    public string iapProduct = "";
    public int levelAttempts;
    public long lastFreeGachaUsedDate;
    public long lastSeasonAdsGachaUsedDate;
    public long timestamp;
    public int nameSeed;
    public int imageSeed;

    /// <summary>The operations that the answered request carried; the request fills it in.</summary>
    [JsonIgnore]
    public HashSet<string> inventoryOpIds = [];

    public string paymentProvider = "";
    public ProductRewards[] rewards = [];
    public string specialOfferId = "";
    public int playerVersion;
    public List<ItemBundle> itemBundles = [];
    public List<UnlimitedItemResponse> unlimitedItems = [];
    public DailyRewardData? dailyReward;
    public string[] purchasedShopProducts = [];
    public StepUpOfferProgress[] stepUpOfferProgress = [];
    public int DLMC_LastSetLevelPassRate;
    public int RS_CurrentSagaLevelReliefThreshold;
    public int RS_CurrentEventLevelReliefThreshold;
    public int UA_TotalWinCount;
    public int UA_TotalLoseCount;
    public int UA_TotalPurchaseCount;
    public int UA_TotalReviveCount;

    /// <summary>The items among the entries of the list, in order.</summary>
    public IEnumerable<InventoryItemBase> Inventory => inventoryList?.OfType<InventoryItemBase>() ?? [];
}
