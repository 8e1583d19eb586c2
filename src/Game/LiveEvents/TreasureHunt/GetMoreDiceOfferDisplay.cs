/*
 * Fills the item slots and the price of one dice offer. Setup shows the label that fits the
 * offer's type, then hands out slots in order: dice, hard coins, then the product's list, until
 * the slots run out. Slots left over are hidden. The counter used is shared with the local
 * ShowCount, so the order of the calls decides which slot each thing gets.
 */
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.LiveEvents;

/// <summary>What is in an offer of dice, and what it costs.</summary>
public sealed class GetMoreDiceOfferDisplay : Component
{
    private const int MinutesInHour = 60;

    public ShopBundleItem[] m_items = [];
    public Label? m_priceLabel;
    public Label? m_gemPriceLabel;

    public void Setup(OfferConfig.OfferData offer, ShopConfig.IapProductInfo product, string price)
    {
        // White space is taken out, including the non-breaking kind found in localized prices:
        // "4,99 €" becomes "4,99€". An offer type that is neither normal nor gem hides both
        // labels.
        ShowPrice(m_priceLabel, offer.offerType == OfferConfig.OfferType.NormalOffer, string.Concat(price.Where(static sign => !char.IsWhiteSpace(sign))));
        ShowPrice(m_gemPriceLabel, offer.offerType == OfferConfig.OfferType.GemOffer, Write(offer.gemPrice));
        int used = 0;
        if (product.items?.Find(static item => item.type == ItemTypes.TreasureHuntDice) is { } dice)
            ShowCount(ItemTypes.TreasureHuntDice, dice.min);
        if (product.hardCoins >= 1)
            ShowCount(ItemTypes.HardCoin, product.hardCoins);
        foreach (var item in product.items ?? [])
        {
            if (used == m_items.Length)
                break;
            Show(m_items[used++], item);
        }

        foreach (var slot in m_items.Skip(used))
            slot.Object.SetActive(false);

        void ShowCount(ItemTypes type, int count)
        {
            // With all slots given away the count is dropped, which also keeps the index within
            // the array.
            if (used == m_items.Length)
                return;
            var slot = m_items[used++];
            slot.Object.SetActive(true);
            slot.SetItemType(isMinuteStyle: false, changeLayout: true);
            slot.IconImage.Enabled = true;
            slot.Icon = Pictures.Get(GameData.Instance?.GetInventoryItemSprite(type, LevelBoundInventoryItem.LevelBoundItemTypes.None, ""));
            slot.Text = Write(count);
        }
    }

    /// <summary>
    /// A label that isn't set is passed over; a hidden one still gets its text.
    /// </summary>
    private static void ShowPrice(Label? label, bool isWanted, string text)
    {
        label?.Object.SetActive(isWanted);
        label?.SetText(() => text);
    }

    /// <summary>Dice stand in front already.</summary>
    private static void Show(ShopBundleItem slot, GiftConfig.GiftBucketReward item)
    {
        bool isTimed = ChestUnboxer.IsTimedItem(item.type);
        slot.Object.SetActive(item.type != ItemTypes.TreasureHuntDice && item.min != 0);
        slot.SetItemType(isTimed, changeLayout: true);
        // Timed items are counted in minutes: 45 reads "45m", 60 reads "1h", and 90 also "1h", as
        // the whole-number division drops the rest.
        slot.Text = !isTimed ? Write(item.min) : item.min < MinutesInHour ? Write(item.min) + "m" : Write(item.min / MinutesInHour) + "h";
        // DisplayOutfit draws outfits, so the plain icon is off for them. It is set on each call
        // because slots are reused and may have held an outfit before.
        slot.IconImage.Enabled = item.type != ItemTypes.Outfit;
        if (item.type == ItemTypes.Outfit)
            slot.DisplayOutfit(item);
        else
            slot.Icon = Pictures.Get(GameData.Instance?.GetInventoryItemSprite(item.type, item.levelBound, item.stringId));
    }

    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);
}
