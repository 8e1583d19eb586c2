using Plumora.Game.Hatchlings;
using Plumora.Game.Island;

namespace Plumora.Game.Player;

/// <summary>What the player has. Except for lives, the server's next answer undoes what is changed here without an operation.</summary>
public sealed partial class Inventory
{
    public List<ItemBundle> UnclaimedBundles => [.. m_player.Bundles];

    public bool HasUnclaimedBundles => m_player.Bundles.Count > 0;

    public List<string> UnclaimedBundleIds => [.. m_player.Bundles.Select(bundle => bundle.id)];

    public bool HasClaimableBundles => m_player.Bundles.Exists(bundle => Claimable(bundle.source));

    private IEnumerable<InventoryItemBase> LevelGifts =>
        m_player.Items.Where(item => item is LevelBoundInventoryItem && item.itemTypeNum == (int)ItemTypes.LevelBoundInventoryItem);

    public static bool Claimable(BundleSource source) => source == BundleSource.TowerFortune;

    public IEnumerable<InventoryItemBase> GetItemsByType(ItemTypes type) => m_player.Items.Where(item => item.itemTypeNum == (int)type);

    public IEnumerable<T> GetItemsByType<T>(ItemTypes type) where T : InventoryItemBase => GetItemsByType(type).OfType<T>();

    public int GetHardCoins() => m_hardCoins.count;

    public int GetBirdCoins() => m_birdCoins.count;

    public int GetCraftingToken() => m_craftingToken.count;

    public int GetCraftingTokenEvent() => m_craftingEventToken.count;

    public int GetPreGameBoosterPyrraAndVexel() => m_boosterPyrraAndVexel.count;

    public int GetPreGameBoosterThudra() => m_boosterThudra.count;

    public int GetPreGameBoosterPyrraVexelThudra() => m_boosterPyrraVexelThudra.count;

    public int GetBoosterHulvar() => m_boosterHulvar.count;

    public int GetBoosterHammer() => m_boosterHammer.count;

    public int GetBoosterColorRemover() => m_boosterColorRemover.count;

    public int GetGachaTokens(ItemTypes type) => m_player.First(type)?.count ?? 0;

    public int GetAllGachaTokensCount() => s_gachaTokens.Sum(GetGachaTokens);

    public LevelBoundInventoryItem? GetLevelGift() => LevelGifts.LastOrDefault() as LevelBoundInventoryItem;

    public int GetLevelGiftCount() => LevelGifts.Count();

    public IEnumerable<HatchlingInventoryItem> GetHatchlingItems() => m_player.Items.Where(PlayerRecords.IsHatchling).Cast<HatchlingInventoryItem>();

    public HatchlingInventoryItem? GetHatchlingItem(string? id) => id == null ? null : m_player.GetHatchling(id);

    public IEnumerable<HatchlingInventoryItem> GetHatchlingItemsInRoom(GameConfig.RoomConfig room) =>
        GetHatchlingItems().Where(item => Array.Exists(room.roomHatchlings ?? [], entry => entry.hatchling == item.stringId));

    public int GetHatchlingCount() => GetHatchlingItems().Count();

    public int GetSagaHatchlingCount() => GetHatchlingItems().Count(item => !RoomData.IsSeasonalRoomId(item.stringId));

    public HatchlingInventoryItem? AddHatchlingItem(string id, bool isNew) => m_player.AddHatchling(id, isNew);

    public HatchlingInventoryItem? UndressHatchling(string id)
    {
        if (GetHatchlingItem(id) is not { } hatchling)
            return null;
        hatchling.outfitId = "";
        ApplyOperation(new OperationUpdateItem(hatchling));
        return hatchling;
    }

    public IEnumerable<InventoryItemBase> GetOutfitItems() => GetItemsByType(ItemTypes.Outfit);

    public int GetOutfitItemsCount() => GetOutfitItems().Count();

    public IEnumerable<InventoryItemBase> GetFilteredOutfitItems() =>
        GetOutfitItems().Where(outfit => GetHatchlingItem(IslandData.Instance?.GetHatchlingInfoByOutfitId(outfit.stringId)?.stringId) != null);

    public int GetSagaOutfitCount() => GetOutfitItems().Count(item => !RoomData.IsSeasonalRoomId(item.stringId));

    public InventoryItemBase? GetOutfitItem(string? id) => m_player.Items.Find(item => item.itemTypeNum == (int)ItemTypes.Outfit && item.stringId == id);

    public static InventoryItemBase NewOutfitItem(string id) => new(ItemTypes.Outfit, id, 1);

    public IEnumerable<InventoryItemBase> GetCampaignTokenItems() => GetItemsByType(ItemTypes.CampaignToken);

    /// <summary>Without one, an item that belongs to nobody and holds nothing.</summary>
    public InventoryItemBase GetCampaignTokenItem(string campaignId) =>
        m_player.First(ItemTypes.CampaignToken, campaignId) ?? new InventoryItemBase(ItemTypes.CampaignToken, campaignId);

    public int GetCampaignTokens(string campaignId) => GetCampaignTokenItem(campaignId).count;

    public string GetCampaignTokensType(string campaignId) => GetCampaignTokenItem(campaignId).itemType.ToString();

    public ItemBundle GetUnclaimedBundle(int position) => m_player.Bundles[position];

    public ItemBundle? GetUnclaimedBundle(string id) => m_player.Bundles.Find(bundle => bundle.id == id);

    public ItemBundle? ClaimBundle(string id) => m_player.ClaimBundle(id);

    public ItemBundle ClaimBundle(int position) => m_player.ClaimBundle(m_player.Bundles[position].id)!;

    public bool HasUnclaimedBundlesOfType(BundleSource source) => m_player.Bundles.Exists(bundle => bundle.source == source);

    public ItemBundle? GetFirstUnclaimedBundleOfType(BundleSource source) => m_player.Bundles.Find(bundle => bundle.source == source);

    public List<ItemBundle> GetUnclaimedBundlesOfType(BundleSource source) => m_player.Bundles.FindAll(bundle => bundle.source == source);

    public ItemBundle? GetFirstClaimableBundle() => m_player.Bundles.Find(bundle => Claimable(bundle.source));

    public List<ItemBundle> GetClaimableBundles() => m_player.Bundles.FindAll(bundle => Claimable(bundle.source));

    public void AddItem(InventoryItemBase item) => m_player.AddItem(item);

    public bool RemoveItem(InventoryItemBase item) => m_player.RemoveItem(item);

    public void AddCount(InventoryItemBase item, int addCount, bool showImmediate) => m_player.AddCount(item, addCount, showImmediate);

    public void AddCount(ItemTypes itemType, string? stringId, int addCount, bool showImmediate) =>
        m_player.AddCount(itemType, stringId, addCount, showImmediate);

    public void AddCount(ItemTypes itemType, int addCount, bool showImmediate) => m_player.AddCount(itemType, null, addCount, showImmediate);

    public bool ConsumeItem(InventoryItemBase item, int count) => m_player.ConsumeItem(item, count);

    public bool ConsumeCoins(ItemTypes coinsType, int count) => m_player.ConsumeCoins(coinsType, count);

    public ConsumableInventoryItem EnsureConsumableItem(ItemTypes itemType, int initCount) => m_player.EnsureConsumableItem(itemType, initCount);

    public void AddHardCoins(int count, bool showImmediate) => AddCount(m_hardCoins, count, showImmediate);

    public void AddBirdCoins(int count, bool showImmediate) => AddCount(m_birdCoins, count, showImmediate);

    public void AddCraftingToken(int count, bool showImmediate) => AddCount(m_craftingToken, count, showImmediate);

    public void AddCraftingEventToken(int count, bool showImmediate) => AddCount(m_craftingEventToken, count, showImmediate);

    public void AddCampaignTokens(string campaignId, int addCount, bool showImmediate) =>
        AddCount(GetCampaignTokenItem(campaignId), addCount, showImmediate);

    public bool ConsumeHardCoins(int count) => ConsumeItem(m_hardCoins, count);

    public bool ConsumeBirdCoins(int count) => ConsumeItem(m_birdCoins, count);

    public bool ConsumeCraftingToken(int count) => ConsumeItem(m_craftingToken, count);

    public bool ConsumeCraftingEventToken(int count) => ConsumeItem(m_craftingEventToken, count);
}
