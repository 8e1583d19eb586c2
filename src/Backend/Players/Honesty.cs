using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Players;

/// <summary>What an unchanged game may send. While a feature runs, its host may know of more.</summary>
internal sealed class Honesty(Visit visit)
{
    /// <summary>In letters. A game's own have 36 at most, and each is kept for good.</summary>
    private const int LongestName = 200;

    /// <summary>What the chests hold that a game opens by itself.</summary>
    private readonly HashSet<ItemTypes> m_offlineChests =
    [
        .. (visit.Player.Config().offlineGachaConfig?.rewardList ?? []).SelectMany(static chest => chest.rewards ?? []).Select(static reward => reward.type),
    ];

    private IEnumerable<GameConfig.RoomHatchling> Residents =>
        (visit.Player.Config().roomConfigs ?? []).SelectMany(static room => room.roomHatchlings ?? []);

    public static bool IsName(string? text) => text?.Length <= LongestName;

    public bool Allows(Inventory.OperationBase operation) =>
        AllowsAlways(operation) || Array.Exists(visit.Hosts, host => host.Allows(visit, operation)) || visit.Settings.HasCheats;

    /// <summary>What a newcomer brings along: only what its room says, and only the first time.</summary>
    public InventoryRewardItem[] FindGifts(Inventory.OperationAddHatchling newcomer)
    {
        var sent = newcomer.reward ?? [];
        if (visit.Settings.HasCheats || sent.Length == 0)
            return sent;
        string id = newcomer.hatchlingId ?? "";
        if (visit.Player.GetHatchling(id) != null || !visit.File.welcomed.Add(id))
            return [];
        var named = Residents.Where(entry => entry.hatchling == id).SelectMany(static entry => entry.rewardItems ?? []).ToList();
        return Array.FindAll(sent, gift => named.Remove(named.Find(item =>
            item.type == gift.type && item.levelBoundType == gift.levelBoundType && gift.count >= item.min && gift.count <= Math.Max(item.min, item.max))!));
    }

    /// <summary>What isn't named here is allowed by the host of its feature, or by nobody.</summary>
    private bool AllowsAlways(Inventory.OperationBase operation) => operation switch
    {
        Inventory.OperationLevel or Inventory.OperationUse or Inventory.OperationUpdateItem or Inventory.OperationClaimBundle
            or Inventory.OperationWithdrawMoney or Inventory.OperationExtraTurns or Inventory.OperationRefillLives or Inventory.OperationGetLifeWithAds
            or Inventory.OperationVideoReward or Inventory.OperationGenerateReliefThreshold or Inventory.OperationUpdateLevelPassrate => true,
        Inventory.OperationBuy buy => buy.itemToBuy is { } item && IsPrice(buy, item),
        // Coins for gems that were paid before, and a key instead of a hatchling that is at home already.
        Inventory.OperationAddItem add => add.itemType == ItemTypes.BirdCoin
            || add is { itemType: ItemTypes.TreasureHuntDice, count: -1 }
            || (add.count == 1 && (add.itemType == ItemTypes.GachaToken || visit.File.takenAlong.GetValueOrDefault(add.itemType) > 0)),
        // Whoever came with a seasonal outfit lives here by now.
        Inventory.OperationAddHatchling hatchling => IsInvited(hatchling.hatchlingId) || visit.Player.GetHatchling(hatchling.hatchlingId ?? "") != null,
        _ => false,
    };

    private bool IsPrice(Inventory.OperationBuy buy, InventoryItemBase item)
    {
        var type = item.itemType;
        if (type == ItemTypes.Outfit)
            return buy.pricePerUnit == 0 && visit.Settings.Catalogue.FindOutfit(item.stringId).Outfit != null;
        if (buy.pricePerUnit == 0)
            return type is ItemTypes.BoosterHulvar or ItemTypes.CraftingToken || (m_offlineChests.Contains(type) && visit.HasRoom && IsNamed(item));
        var config = visit.Player.Config();
        return Array.Exists(config.boosterPrices ?? [], price => price.boosterType == type && price.price == buy.pricePerUnit && buy.coinsType == ItemTypes.HardCoin)
            || Array.Exists(config.gachaPrices ?? [], price => price.gachaType == type && price.count == buy.pricePerUnit && buy.coinsType == price.coinsType);
    }

    private static bool IsNamed(InventoryItemBase item) =>
        IsName(item.stringId ?? "") && IsName(item.instanceId ?? "") && IsName((item as LevelBoundInventoryItem)?.senderId ?? "");

    private bool IsInvited(string? hatchling) => Residents.Any(entry => entry.hatchling == hatchling && (entry.initiallyInRoom || entry.unlockLevel <= visit.File.lastLevelIndex));
}
