/*
 * Builds the popup that asks how many of an item to buy: the item on its stage, a counter with
 * less and more, and two buy buttons with their prices. Template keeps the labels that change in
 * fields, and the other half of the class fills them. The buttons only call that half's handlers,
 * which hold the limits and start the purchase.
 */
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

public sealed partial class PopupRaidShopPurchase
{
    private Label textItemLeft = null!;
    private Label textPrice = null!;
    private Label textPriceMax = null!;
    private Label textPurchaseCount = null!;
    private Label titleText = null!;
    private ItemRewardR650 itemReward = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupRaidShopPurchase>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(880, spacing: 24);
        var stage = made.AddBox("Stage").Sized(700, 320);
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFDF8E")).Sized(520, 520).Object.Add(new Spin { DegreesPerSecond = -14 });
        popup.itemReward = stage.AddBox("Reward").Sized(168, 168).Scaled(1.6f).Add(new ItemRewardR650 { ShowsSingle = true });
        // The reward component is added first, because its slot is built on the component's own
        // object.
        popup.itemReward.m_item = ShopBundleItem.AddSlot(popup.itemReward.Object);
        popup.textItemLeft = made.AddLabel("Left", "", 42, Kit.SoftBrown).Sized(600, 56);

        var count = made.AddRow("Count", 30).Sized(640, 132).Object;
        // Less and more share a handler and differ only in sign; it keeps the count within its
        // limits, so the buttons need no check here.
        AddStep(count, "Less", "ui/button_round_orange", "–", () => popup.OnClickChangePurchaeCount(-1));
        var plate = count.AddPicture("Plate", "ui/text_field").Sized(240, 124).Object;
        popup.textPurchaseCount = plate.AddLabel("Number", "", 80, Kit.Brown).Fill(16, 10, 16, 10);
        AddStep(count, "More", "ui/button_round_green", "+", () => popup.OnClickChangePurchaeCount(1));

        popup.textPrice = AddBuy(made, "Buy", "TID_RAID_SHOP_BTN_BUY", popup.OnClickBuy, "green");
        popup.textPriceMax = AddBuy(made, "Buy all", "TID_RAID_SHOP_BUY_ALL", popup.OnClickBuyMax, "blue");
        popup.titleText = made.AddTitle("", 660);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    private static void AddStep(SceneObject row, string name, string picture, string sign, Action clicked)
    {
        var button = row.AddButton(name, picture, clicked).Sized(126, 128);
        button.Content!.Object.AddLabel("Sign", sign, 92, Kit.Cream).Fill(0, 12, 0, 0).Outlined(Kit.Brown, 3);
    }

    /// <summary>Answers the label of the price.</summary>
    private static Label AddBuy(SceneObject made, string name, string textId, Action clicked, string color)
    {
        var button = made.AddTextButton(name, textId, clicked, color, 640);
        var face = button.Content!.Object;
        // The button's own caption is found by the name "Text" and must exist under it. The inset
        // of 280 on the right makes room for the token and the price.
        face.FindDeep("Text")!.Get<Label>()!.Fill(40, 36, 280, 18);
        face.AddPicture("Token", "pieces/token_raid").Anchor(1, 0.5f).At(-226, 8).Sized(92, 92);
        // Only "green" has an outline of its own; another color gets the one meant for blue, so a
        // third kind of button needs its own case here.
        var price = face.AddLabel("Price", "", 60, Kit.Cream).Span(1, 0, 1, 1, -176, 34, 30, 16).Outlined(Color.FromHex(color == "green" ? "3C7A24" : "245E92"));
        price.BestFit = true;
        price.Wrap = false;
        return price;
    }
}
