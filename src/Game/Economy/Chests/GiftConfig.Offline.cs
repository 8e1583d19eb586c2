/*
 * Opens chests on the device from a fixed list in the configuration, with an index in the
 * preferences that remembers how far the player has come. Both entry points go through Open, which
 * prepares every gift, then pays, then grants, then saves. Prepare rolls the amounts and returns
 * the gift to show together with the action that gives it. A null at any point tells the caller
 * that no chest was opened here.
 */
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using LevelBoundItemTypes = Plumora.Game.Player.LevelBoundInventoryItem.LevelBoundItemTypes;

namespace Plumora.Game.Economy;

/// <summary>A new player's first chests, which the game opens without its server.</summary>
public sealed partial class GiftConfig
{
    /// <summary>
    /// The index of the next list entry. Paid and reward chests share it, so either kind moves the
    /// list on for both.
    /// </summary>
    private const string IndexKey = "OfflineGachaIndex";
    private const string Sender = "offline_gacha";
    private const int OutfitsInChests = 3;

    /// <summary>None: the server has to be asked, and nothing has been taken.</summary>
    public static GachaTokenConsumeResponse? ConsumeGachaTokenOffline(bool autoBuy, ItemTypes gachaType)
    {
        Tell("GiftConfig.ConsumeGachaTokenOffline");
        // The list serves levels up to and including maxLevel: with maxLevel 10, a LastLevelIndex
        // of 9 still opens here, and 10 does not.
        if (GameConfig.OfflineGacha is not { } list || list.maxLevel < GameProgress.Instance!.LastLevelIndex + 1)
            return null;
        return Open(list, () => Pay(gachaType, autoBuy));
    }

    /// <summary>The next one of the list for nothing, whatever the type.</summary>
    public static GachaTokenConsumeResponse? ConsumeRewardGacha(ItemTypes gachaType)
    {
        Tell("GiftConfig.ConsumeRewardGacha");
        // The level limit is not checked here, and the payment is a function that simply agrees.
        return GameConfig.OfflineGacha is { } list ? Open(list, static () => true) : null;
    }

    /// <summary>First it is certain what the chest holds and that it can be given, then it is paid for, then given.</summary>
    private static GachaTokenConsumeResponse? Open(GameConfig.OfflineGachaConfig list, Func<bool> pay)
    {
        var prefs = UserPrefs.Instance!;
        int index = prefs.GetInt(IndexKey, 0);
        // An index past the end means that the list is used up, and a missing list counts as
        // empty.
        if (index < 0 || index >= (list.rewardList?.Length ?? 0))
            return null;
        var gifts = new List<OfflineGift>();
        foreach (var reward in list.rewardList![index].rewards ?? [])
        {
            // One reward that can't be prepared calls off the whole chest. This comes before the
            // payment, so no key is spent on it.
            if (Prepare(reward, gifts) is not { } gift)
                return null;
            gifts.Add(gift);
        }

        if (!pay())
            return null;
        foreach (var gift in gifts)
            gift.Grant();
        // What was given and that it was given reach the disk together.
        Inventory.Instance!.Save();
        // Moved on only after payment and gifts, so a refused payment leaves the same chest next
        // in line.
        prefs.SetInt(IndexKey, index + 1);
        prefs.Save();
        return new GachaTokenConsumeResponse { giftItems = [.. gifts.Select(static gift => gift.Shown)] };
    }

    /// <summary>
    /// Uses one key, and with autoBuy buys it first if there is none. With 0 keys and a price of
    /// 30, one key is bought for 30 and used at once; with 1 key the price is not even looked up.
    /// </summary>
    private static bool Pay(ItemTypes gachaType, bool autoBuy)
    {
        var inventory = Inventory.Instance!;
        if (inventory.GetItemsByType(gachaType).FirstOrDefault() is not { } key)
            return false;
        if (key.count < 1 && (!autoBuy || GameConfig.GetGachaPrice(gachaType) is not { } price
            || !Apply(new Inventory.OperationBuy(key, price.count, 1, price.coinsType))))
        {
            return false;
        }

        return Apply(new Inventory.OperationUse(key, 1));
    }

    /// <summary>
    /// Changes nothing in the inventory; that is left to the returned action. The gifts prepared so
    /// far are passed in because the inventory does not know of them yet.
    /// </summary>
    private static OfflineGift? Prepare(GameConfig.HatchlingRewardItem reward, List<OfflineGift> others)
    {
        if (reward.type == ItemTypes.LevelBoundInventoryItem && reward.levelBoundType != LevelBoundItemTypes.ExtraMoves)
        {
            Tell("Invalid gacha setup. Can't give level bound items other than extra moves!");
            return null;
        }

        // The amount is rolled here once, so the player is shown exactly what is granted later. If
        // max is not above min, min counts: 3 and 0 give 3.
        var gift = new GachaGiftItem
        {
            type = reward.type,
            stringId = reward.type.ToString(),
            levelBoundType = reward.levelBoundType,
            count = reward.max > reward.min ? LookRandom.Range(reward.min, reward.max) : reward.min,
        };
        switch (reward.type)
        {
            case ItemTypes.LevelBoundInventoryItem:
                return Buy(gift, new LevelBoundInventoryItem(gift.levelBoundType.ToString(), gift.count, Sender, GameProgress.Instance!.LastLevelIndex));
            case ItemTypes.Outfit:
                // For outfits max is no amount but a limit on how many hatchlings the owner is
                // drawn from; PrepareOutfit sets the count to 1.
                return PrepareOutfit(gift, reward.max, others);
            case ItemTypes.UnlimitedLives:
                // The count is in minutes here, and goes to the progress instead of the inventory.
                return new OfflineGift(gift, () => GameProgress.Instance!.AddUnlimitedLives(TimeSpan.FromMinutes(gift.count)));
        }

        // Other types are added to an item the inventory already lists; without one there is
        // nothing to add to.
        if (Inventory.Instance!.GetItemsByType(reward.type).FirstOrDefault() is { } owned)
            return Buy(gift, owned, "Offline gacha");
        Tell($"Invalid gacha setup. Can't find item type={reward.type} stringId={gift.stringId}");
        return null;
    }

    /// <summary>One that the player has, or gets from the same chest, becomes sewing tokens.</summary>
    private static OfflineGift? PrepareOutfit(GachaGiftItem outfit, int hatchlings, List<OfflineGift> others)
    {
        var catalogue = IslandData.Instance!;
        var owner = catalogue.GetRandomHatchlingInfo(Math.Min(hatchlings, catalogue.GetHatchlingsCount()));
        if (owner.outfits.Count == 0)
        {
            Tell("Invalid gacha setup. There are no outfits for " + owner.stringId);
            return null;
        }

        // The draw is among the first three outfits: an owner with five gives index 0 to 2, one
        // with two gives 0 or 1.
        var drawn = owner.outfits[LookRandom.Next(Math.Min(OutfitsInChests, owner.outfits.Count))];
        (outfit.stringId, outfit.count) = (drawn.outfitId, 1);
        if (Inventory.Instance!.GetOutfitItem(drawn.outfitId) == null && !others.Exists(gift => gift.Shown.stringId == drawn.outfitId))
            return Buy(outfit, Inventory.NewOutfitItem(drawn.outfitId));

        // The amount depends on the owner's room and the outfit's rarity as an index. Amounts of
        // 5, 10 and 20 with a rarity of 1 give 10 tokens; an unknown room or a missing entry gives
        // 0.
        int room = GameConfig.CalculateHatchlingRoomIndex(owner.stringId);
        var amounts = (room < 0 ? null : GameConfig.GetRoomConfig(room)?.duplicateOutfitAmounts) ?? [];
        int tokens = amounts.ElementAtOrDefault((int)drawn.rarity2)?.amount?.amount ?? 0;
        return Buy(new GachaGiftItem
        {
            type = ItemTypes.CraftingToken,
            stringId = nameof(ItemTypes.CraftingToken),
            count = tokens,
            replacedItem = outfit,
            replacementReason = GachaGiftItem.ReplacementReason.DuplicateOutfit,
        }, new InventoryItemBase(ItemTypes.CraftingToken, nameof(ItemTypes.CraftingToken), tokens));
    }

    /// <summary>
    /// Gifts are booked as a purchase at price 0, so they take the same way through the inventory
    /// as bought items.
    /// </summary>
    private static OfflineGift Buy(GachaGiftItem shown, InventoryItemBase item, string? description = null) =>
        new(shown, () => Apply(new Inventory.OperationBuy(item, 0, shown.count, ItemTypes.BirdCoin) { description = description }));

    /// <summary>
    /// Success is read from the operation itself after it has been applied.
    /// </summary>
    private static bool Apply(Inventory.OperationBase operation)
    {
        Inventory.Instance!.ApplyOperation(operation, true);
        return operation.Result == Inventory.OperationResult.Succeed;
    }

    private static void Tell(string message) => Log.Info($"<color=orange>{message}</color>");

    private sealed record OfflineGift(GachaGiftItem Shown, Action Grant);
}
