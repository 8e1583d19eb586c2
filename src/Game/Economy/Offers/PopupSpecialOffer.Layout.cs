using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using OfferType = Plumora.Game.Economy.OfferConfig.OfferType;

namespace Plumora.Game.Economy;

public sealed partial class PopupSpecialOffer
{
    private Picture m_backgroundImage = null!;
    private Label m_title = null!;
    private Label m_offerDescription = null!;
    private SceneObject m_countdown = null!;
    private CountDownClock m_countDownClock = null!;
    private Showcase m_showcase = null!;
    private SceneObject m_discountBadge = null!;
    private Label m_discountPercent = null!;
    private Label m_origPrice = null!;
    private SceneObject m_origPriceLine = null!;
    private Button m_buyButton = null!;
    private Label m_buyText = null!;
    private ItemWithLabelAndIcon m_price = null!;
    private SceneObject m_unboxingMask = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSpecialOffer>(static popup =>
    {
        popup.ComesFromBelow();
        popup.m_openDuration = 0.4f;
        popup.m_closeDuration = 0.28f;
        var made = popup.Object.DressPopup(980, spacing: 26, top: 30, bottom: 60);
        var stage = made.AddBox("Stage").Sized(920, 780);
        popup.m_backgroundImage = stage.AddPicture("Background", "shop/offer_coral").Fill(-6, 0, -6, -8);
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFF6D8").WithAlpha(0.5f)).Sized(760, 760).At(0, -30).Object.Add(new Spin { DegreesPerSecond = 9 });
        popup.m_offerDescription = stage.AddText("Description", "", 46, Kit.Cream).FillTop(120, 90, 84).Outlined(Kit.Brown, 7);
        popup.m_offerDescription.BestFit = true;
        popup.m_showcase = Showcase.AddTo(stage, 780, 570, areGemsAbove: true).At(0, -100);
        popup.m_discountBadge = stage.AddPicture("Discount", "ui/badge").Anchor(1, 1).Sized(206, 198).At(-146, -296).Breathing(0.05f, 0.9f).Object;
        popup.m_discountPercent = popup.m_discountBadge.AddLabel("Text", "", 52, Kit.Cream).Fill(42, 44, 42, 38).Outlined(Color.FromHex("8E211C"), 5);
        popup.m_discountPercent.BestFit = true;

        popup.m_countdown = made.AddPicture("Countdown", "ui/counter").Sized(440, 88).Object;
        popup.m_countdown.AddPicture("Clock", "icons/clock").Anchor(0, 0.5f).Sized(92, 92).At(42, 2);
        var left = popup.m_countdown.AddLabel("Time left", "", 48, Kit.Cream).Fill(90, 8, 30, 8).Outlined(Kit.Brown, 6);
        left.BestFit = true;
        popup.m_countDownClock = left.Object.Add(new CountDownClock { CountDownText = left });

        popup.m_origPrice = made.AddLabel("Usual price", "", 54, Kit.SoftBrown).Sized(420, 64);
        popup.m_origPriceLine = popup.m_origPrice.Object.AddPicture("Line", null, Color.FromHex("D9483B")).Sized(210, 5).Object;
        popup.m_origPriceLine.Transform.LocalAngle = 8;
        (popup.m_buyButton, popup.m_buyText, popup.m_price) = made.AddPriceButton("Buy", "TID_BUY_NOW", popup.OnPurchase, width: 720);
        popup.m_buyButton.Breathing();
        made.AddPanelFrame();
        popup.m_title = made.AddTitle("TID_SPECIAL_OFFER", 660);
        made.AddCloseButton(popup.OnCloseButtonPressed);
        popup.m_unboxingMask = made.AddCover("Rewards behind", 0.9f);
    });

    private void ShowOffer(OfferProducts goods)
    {
        var offer = goods.Offer;
        m_title.SetText(string.IsNullOrEmpty(goods.Product.name) ? "TID_SPECIAL_OFFER" : goods.Product.name);
        m_offerDescription.SetText(offer.offerDescriptionTID ?? "");
        m_backgroundImage.Sprite = ShopSpriteMapping.GetOfferPopupBackground(offer.backgroundType) ?? m_backgroundImage.Sprite;
        m_buyButton.Interactable = true;
        m_showcase.Object.SetActive(true);
        m_showcase.Show(offer, goods.Product, goods.StoreProduct.Price.LocalizedPrice);
        ShowPrices(goods);
    }

    private void ShowPrices(OfferProducts goods)
    {
        bool isForGems = goods.Offer.offerType == OfferType.GemOffer;
        m_price.m_icon.Object.SetActive(isForGems);
        m_price.m_label.Fill(isForGems ? 76 : 16, 8, 16, 6);
        m_price.Label = isForGems ? Decimal(goods.Offer.gemPrice) : goods.StoreProduct.Price.LocalizedPrice;
        var discount = isForGems ? null : goods.FindDiscount();
        m_discountBadge.SetActive(discount != null);
        m_origPrice.Object.SetActive(discount != null);
        if (discount is not { } saved)
            return;
        m_origPrice.Text = saved.Price;
        m_discountPercent.SetText("TID_PERCENTAGE_OFF", saved.Percent);
    }
}
