/*
 * Fills a product tile from its configuration and passes a tap on to the purchase handler. Setup
 * hands out the places in GetItems from the front: gems first, unless the offer is a gem offer,
 * then the rewards, and it hides the places left over. SetPurchaseInfo brings the handler and the
 * store's product, and a tap does nothing until both are there. Setup has to come before such a
 * tap, because OnClick passes on the ProductInfo stored by it. HideRibbons belongs after Setup,
 * which sets the ribbons anew.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

/// <summary>One product that can be bought, with everything that is in it.</summary>
public sealed partial class ShopItem : Component
{
    private Billing.Product? m_product;
    private IShopPurchaseHandler? m_buyHandler;

    /// <summary>Takes the place of the plain numbers when it isn't empty.</summary>
    public string m_overrideAmountFormat = "";

    /// <summary>
    /// Setup copies this to the slots, so a later change reaches them with the next Setup.
    /// </summary>
    public bool m_minutesEnabledForUnlimitedLives = true;

    public ShopConfig.IapProductInfo? ProductInfo { get; private set; }

    /// <summary>Counted from 1 in the shop's whole order.</summary>
    public int ShopPosition { get; set; }

    /// <summary>The first one is for the gems.</summary>
    public ShopBundleItem[] GetItems { get; private set; } = [];

    public void Setup(OfferConfig.OfferData? offer, ShopConfig.IapProductInfo product, string price, IapProductLabel label, bool deactivateParents)
    {
        foreach (var slot in GetItems)
            slot.MinutesEnabledForUnlimitedLives = m_minutesEnabledForUnlimitedLives;
        ProductInfo = product;
        m_nameLabel?.SetText(product.name ?? "");
        // White space is taken out wherever it stands, so "1 299 kr" is shown as "1299kr".
        if (m_priceLabel != null)
            m_priceLabel.Text = WhiteSpace().Replace(price, "");
        bool isHighlight = product.background == ShopConfig.IapProductBackground.Highlight;
        m_background?.Object.SetActive(!isHighlight);
        m_goldBackground?.Object.SetActive(isHighlight);

        // The index of the first place not yet used. Gems and two rewards on a large tile take
        // places 0, 1 and 2, and places 3 to 6 are hidden; in a gem offer the rewards start at 0.
        // Showing gems needs at least one place, while rewards beyond the last place are left out.
        int next = 0;
        if (offer is not { offerType: OfferConfig.OfferType.GemOffer })
            ShowGems(GetItems[next++], product, deactivateParents);
        foreach (var reward in product.items ?? [])
        {
            if (next < GetItems.Length)
                ShowReward(GetItems[next++], reward, deactivateParents);
        }

        while (next < GetItems.Length)
            Show(GetItems[next++], false, deactivateParents);
        ShowFirstTimeBonus(product);
        m_ribbonBestValue?.SetActive(label == IapProductLabel.BestValue);
        m_ribbonMostPopular?.SetActive(label == IapProductLabel.MostPopular);
    }

    /// <summary>
    /// Passing null for either one turns taps off again.
    /// </summary>
    public void SetPurchaseInfo(IShopPurchaseHandler? handler, Billing.Product? storeProduct)
    {
        m_buyHandler = handler;
        m_product = storeProduct;
    }

    public void OnClick()
    {
        if (m_buyHandler == null || m_product == null)
            return;
        Sounds.ButtonPress();
        m_buyHandler.OnPurchaseStarted(this, ProductInfo!, m_product);
    }

    /// <summary>
    /// In a tile made by Dress the label's parent is the green button picture, so the whole button
    /// goes. Setup changes only the text and doesn't bring it back.
    /// </summary>
    public void HidePrice() => m_priceLabel?.Object.Parent!.SetActive(false);

    public void HideRibbons()
    {
        m_ribbonBestValue?.SetActive(false);
        m_ribbonMostPopular?.SetActive(false);
    }

    /// <summary>
    /// A product with no gems still uses up this place: it is hidden, a warning is logged, and the
    /// rewards begin at the next one.
    /// </summary>
    private void ShowGems(ShopBundleItem slot, ShopConfig.IapProductInfo product, bool deactivateParents)
    {
        if (product.hardCoins < 1)
            Log.Warning(product.productId + " does not have gem amount");
        Show(slot, product.hardCoins >= 1, deactivateParents);
        slot.SetItemType(false, true);
        slot.Text = Amount(product.hardCoins);
        slot.IconImage.Enabled = true;
        slot.Icon = Pictures.Get(GameData.Instance!.GetInventoryItemSprite(ItemTypes.HardCoin, stringId: ""));
    }

    /// <summary>
    /// The number shown is reward.min, told as a length of time for timed items and as a plain
    /// amount for others. A reward whose min is 0 is hidden but keeps its place, so the rewards
    /// after it don't move up.
    /// </summary>
    private void ShowReward(ShopBundleItem slot, GiftConfig.GiftBucketReward reward, bool deactivateParents)
    {
        bool isTimed = ChestUnboxer.IsTimedItem(reward.type);
        slot.SetItemType(isTimed, true);
        if (isTimed)
        {
            var (textId, amount) = RewardTimes.Describe(reward.min);
            slot.TextDescription(textId, amount);
        }
        else
        {
            slot.Text = Amount(reward.min);
        }

        // DisplayOutfit shows an outfit in place of the icon. The image is set both ways, because
        // a later Setup may put another kind of reward into the same slot.
        slot.IconImage.Enabled = reward.type != ItemTypes.Outfit;
        if (reward.type == ItemTypes.Outfit)
            slot.DisplayOutfit(reward);
        else
            slot.Icon = Pictures.Get(GameData.Instance!.GetInventoryItemSprite(reward.type, reward.levelBound, reward.stringId));
        Show(slot, reward.min != 0, deactivateParents);
    }

    private void ShowFirstTimeBonus(ShopConfig.IapProductInfo product)
    {
        // Hidden before the check below, so that a tile without the extra text doesn't keep the
        // present from an earlier product.
        m_ribbonFirstTimePurchase?.SetActive(false);
        if (m_extraGemText == null)
            return;
        // With no inventory nothing counts as bought, so a bonus of 1 or more is shown. A bonus of
        // 50 reads "+50" and then the localized words.
        bool isFirstTime = product.firstTimeBonusHardCoins >= 1 && !(Inventory.Instance?.PurchasedShopProducts ?? []).Contains(product.productId);
        m_extraGemText.Text = isFirstTime ? $"+{product.firstTimeBonusHardCoins} {Localizer.Localize("TID_EXTRA_FOR_GEMS")}" : "";
        m_ribbonFirstTimePurchase?.SetActive(isFirstTime);
    }

    /// <summary>
    /// Without a format, 1200 is written "1200" in each language, with no separators.
    /// </summary>
    private string Amount(int amount) => m_overrideAmountFormat.Length > 0
        ? StringUtils.Format(m_overrideAmountFormat, amount) : amount.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// With withParent the box around the place goes and comes with it, so the slot must have a
    /// parent then.
    /// </summary>
    private static void Show(ShopBundleItem slot, bool show, bool withParent)
    {
        slot.Object.SetActive(show);
        if (withParent)
            slot.Object.Parent!.SetActive(show);
    }

    [GeneratedRegex(@"\s+")]
    private static partial Regex WhiteSpace();
}
