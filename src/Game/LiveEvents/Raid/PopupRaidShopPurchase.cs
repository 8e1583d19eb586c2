/*
 * Lets the player choose how many of a shop item to buy, and starts the purchase. Open stores the
 * item, UpdateUI resets the count and writes the texts, and the buttons change the count within
 * its limits. Both ways of buying meet in OnPurchase, which hands item, count and Close to
 * RaidPurchase.
 */
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>How many of an item shall it be?</summary>
public sealed partial class PopupRaidShopPurchase : PopupBase
{
    private RaidShopData? m_ShopItemData;
    private RaidPurchase m_purchase = null!;
    private int purchaseCount = 1;
    private int maxPurchaseCount = 1;

    public int PurchaseCount => purchaseCount;

    public void Open(RaidShopData data)
    {
        m_ShopItemData = data;
        Open();
    }

    public override void DebugOpen()
    {
        MadeUpRaid.Schedule();
        if (MiniEventManager.Instance?.RaidLogic?.GetListShopItem() is [var item, ..])
            Open(new RaidShopData(0, item));
    }

    public void UpdateUI()
    {
        // Without an item or a first reward nothing is written. Only the first reward gives the
        // title and the picture.
        if (m_ShopItemData is not { } data || data.raidShopItemResponse.reward is not [var reward, ..])
            return;
        purchaseCount = 1;
        maxPurchaseCount = data.Left;
        textItemLeft.SetText(RaidShopItem.LOC_ITEM_LEFT, data.Left);
        titleText.SetText(GameData.Instance!.GetInventoryItemNameTextId(reward.type, reward.levelBound));
        itemReward.SetupUI(reward);
        UpdateCost(textPriceMax, maxPurchaseCount);
        UpdatePurchaseCountText();
    }

    /// <summary>
    /// The price is that of one piece times the count: 3 pieces at 20 show 60. No item counts as a
    /// price of 0.
    /// </summary>
    public void UpdateCost(Label label, int count) => label.Text = ((m_ShopItemData?.raidShopItemResponse.price ?? 0) * count).ToString(CultureInfo.InvariantCulture);

    public void UpdatePurchaseCountText()
    {
        UpdateCost(textPrice, purchaseCount);
        textPurchaseCount.Text = purchaseCount.ToString(CultureInfo.InvariantCulture);
    }

    public void OnClickChangePurchaeCount(int change)
    {
        Sounds.ButtonPress();
        // With 3 left, one more at 3 stays 3, and one less at 1 stays 1.
        purchaseCount = Math.Min(maxPurchaseCount, Math.Max(1, purchaseCount + change));
        UpdatePurchaseCountText();
    }

    public void OnClickBuy() => OnPurchase(purchaseCount);

    public void OnClickBuyMax() => OnPurchase(maxPurchaseCount);

    public void OnPurchase(int count)
    {
        // A press counts only while the popup is open and has an item.
        if (!IsOpened || m_ShopItemData is not { } data)
            return;
        Sounds.ButtonPress();
        m_purchase.Start(data, count, Close);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_purchase = new RaidPurchase(this);
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        UpdateUI();
    }
}
