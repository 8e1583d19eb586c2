/*
 * Shows one card of the raid's shop and starts its purchase. AddTo builds the parts for both a
 * chest and an item; Populate stores the entry and the shared RaidPurchase, then UpdateUI picks
 * the parts that fit. A chest goes straight to RaidPurchase, while an item goes through a popup.
 * Sold out or for sale is decided by what is left, and the two groups take turns on the card.
 */
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>A thing in the raid's shop: an item of which several can be bought, or a chest that is opened at once.</summary>
public sealed class RaidShopItem : Component
{
    public const string LOC_ITEM_LEFT = "TID_RAID_SHOP_ITEM_COUNT";
    private const string LOC_BUY = "TID_RAID_SHOP_BTN_BUY";
    private const string LOC_OPEN = "TID_RAID_SHOP_BTN_GACHA";

    /// <summary>
    /// The pictures that lose their colour when the card is sold out.
    /// </summary>
    private readonly List<Picture> listImageNeedSetToGrey = [];

    private Label textItemName = null!;
    private Label textItemLeft = null!;
    private Label textCost = null!;
    private Label textBuyButton = null!;
    private SceneObject infoButton = null!;
    private SceneObject chestObject = null!;
    private Picture imageChest = null!;
    private ItemRewardR650 itemReward = null!;
    private SceneObject soldOutGroup = null!;
    private SceneObject buyGroup = null!;
    /// <summary>
    /// Null until Populate has run; until then presses do nothing and the card counts as sold out.
    /// </summary>
    private RaidShopData? m_Data;
    private RaidPurchase? m_purchase;

    private static bool IsRaidRunning => MiniEventManager.Instance is { IsRaidRunning: true };

    public static RaidShopItem AddTo(SceneObject row, float x)
    {
        var card = row.AddPicture("Item", "ui/card").At(x, 14).Sized(448, 372);
        var made = card.Object;
        var item = made.Add<RaidShopItem>();
        item.textItemName = made.AddLabel("Name", "", 42, Kit.Brown).FillTop(62, 34, 20);
        item.textItemName.BestFit = true;
        item.chestObject = made.AddBox("Chest").At(-88, 28).Sized(210, 186).Hidden();
        item.imageChest = item.chestObject.AddPicture("Look").Fill();
        item.imageChest.PreserveAspect = true;
        item.itemReward = made.AddBox("Reward").At(-88, 28).Sized(168, 168).Add(new ItemRewardR650 { ShowsSingle = true });
        item.itemReward.m_item = ShopBundleItem.AddSlot(item.itemReward.Object);
        var info = made.AddButton("Odds", "ui/button_round", item.OnClickInfoButton).Anchor(1, 1).At(-62, -126).Sized(84, 86);
        info.Content!.Object.AddPicture("Icon", "icons/info").Sized(46, 46).At(0, 4);
        item.infoButton = info.Object;

        // All that belongs to buying hangs in this box, so one switch hides count, price and
        // button together.
        item.buyGroup = made.AddBox("For sale").Fill();
        item.textItemLeft = item.buyGroup.AddLabel("Left", "", 36, Kit.SoftBrown).Anchor(1, 0.5f).At(-104, -34).Sized(176, 60);
        item.textItemLeft.BestFit = true;
        var buy = item.buyGroup.AddTextButton("Buy", LOC_BUY, item.OnClickBuyButton, width: 470).Anchor(0.5f, 0).At(0, 62).Scaled(0.78f);
        buy.IsMain = false;
        // Reaches into the finished button for its label by the name "Text" and narrows it, to
        // leave room for the token and the price at the right. Without a child of that name,
        // building the card fails.
        item.textBuyButton = buy.Content!.Object.FindDeep("Text")!.Get<Label>()!.Fill(30, 36, 214, 18);
        buy.Content.Object.AddPicture("Token", "pieces/token_raid").Anchor(1, 0.5f).At(-160, 8).Sized(84, 84);
        item.textCost = buy.Content.Object.AddLabel("Cost", "", 56, Kit.Cream).Span(1, 0, 1, 1, -118, 36, 24, 18).Outlined(Color.FromHex("3C7A24"));
        item.textCost.BestFit = true;
        item.textCost.Wrap = false;

        item.soldOutGroup = made.AddPicture("Sold out", "raid/sold").At(0, -34).Sized(400, 256).Hidden().Object;
        var sold = item.soldOutGroup.AddPicture("Plate", "ui/counter").Sized(300, 84).Object.AddText("Text", "TID_RAID_SHOP_SOLD_OUT", 42, Kit.Cream).Fill(20, 10, 20, 8).Outlined(Kit.Brown, 6);
        sold.BestFit = true;
        // Stands at the end because the chest's picture and the reward's icon must exist first.
        item.listImageNeedSetToGrey.AddRange([card, item.imageChest, item.itemReward.m_item.IconImage]);
        return item;
    }

    public void Populate(RaidShopData data, RaidPurchase purchase)
    {
        (m_Data, m_purchase) = (data, purchase);
        // The data must be stored before this call, since UpdateUI takes the number left from
        // m_Data.
        UpdateUI(data.raidShopItemResponse);
    }

    public void UpdateUI(RaidShopItemResponse entry)
    {
        // A bucket ID makes the entry a chest; the odds button and the wording of the buy button
        // follow from that.
        bool isChest = entry.bucketID.Length > 0;
        infoButton.SetActive(isChest);
        chestObject.SetActive(isChest);
        itemReward.Object.SetActive(!isChest);
        textBuyButton.SetText(isChest ? LOC_OPEN : LOC_BUY);
        if (isChest)
        {
            textItemName.SetText(entry.name);
            imageChest.Sprite = GetChestSprite(entry.type);
        }
        else if (entry.reward is [var reward, ..])
        {
            // Only the first reward is shown. An entry with neither bucket nor reward never gets
            // here, and keeps the name and picture the card had.
            textItemName.SetText(GameData.Instance!.GetInventoryItemNameTextId(reward.type, reward.levelBound));
            itemReward.SetupUI(reward);
        }

        // Comes from m_Data and not from entry. With a stock of 5 and 5 purchased it is 0, but 1
        // while a purchase of this entry is still open, so the card isn't marked as sold out too
        // early.
        int left = m_Data?.Left ?? 0;
        // Price and count are left alone at zero, as the group that holds them is hidden next.
        if (left >= 1)
        {
            textCost.Text = entry.price.ToString(CultureInfo.InvariantCulture);
            textItemLeft.SetText(LOC_ITEM_LEFT, left);
        }

        SetItemSoldOut(left < 1);
    }

    /// <summary>
    /// Works both ways: false brings back the colours and the buy group.
    /// </summary>
    public void SetItemSoldOut(bool isSoldOut)
    {
        soldOutGroup.SetActive(isSoldOut);
        buyGroup.SetActive(!isSoldOut);
        foreach (var image in listImageNeedSetToGrey)
            RaidLevelItem.SetImageObjectToGrey(image, isSoldOut);
    }

    /// <summary>
    /// Types other than epic and legendary get the rare chest.
    /// </summary>
    public static Sprite? GetChestSprite(RaidShopItemChestType type) => Pictures.Get(type switch
    {
        RaidShopItemChestType.Epic => "raid/chest_epic",
        RaidShopItemChestType.Legendary => "raid/chest_legendary",
        _ => "raid/chest_rare",
    });

    public void OnClickBuyButton()
    {
        // The raid may have ended while the shop was open, so this is asked at each press.
        if (m_Data is not { } data || !EventOffer.CheckRunning(IsRaidRunning))
            return;
        Sounds.ButtonPress();
        // A chest is bought singly, without a further question. For an item the popup takes over,
        // and nothing is bought here.
        if (data.raidShopItemResponse.bucketID.Length > 0)
            m_purchase?.Start(data, 1);
        else
            PopupManager.Instance!.GetPopup<PopupRaidShopPurchase>()?.Open(data);
    }

    public void OnClickInfoButton()
    {
        // Needs only the stored entry: the chest's contents can be looked at without asking
        // whether the raid still runs.
        if (m_Data is not { } data)
            return;
        Sounds.ButtonPress();
        PopupManager.Instance!.GetPopup<PopupRaidShopChestInfo>()?.Open(data.raidShopItemResponse);
    }
}
