/*
 * Shows one dice offer in the shop and sends a purchase event when its button is pressed. AddTo
 * builds the card and wires its display. From then on CheckSpecialOffer does each refresh: it runs
 * on enabling and on three outside events, looks up the offer and its product, and shows or hides
 * the card. The last finding stays in m_offerData and m_iapProduct, which OnPressed and
 * UpdateDisplay read.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>One place of the dice shop. It is only there as long as its offer runs and has a price.</summary>
public sealed class GetMoreDiceOfferButton : Component
{
    private const int Slots = 4;

    /// <summary>
    /// The visible card, a child of the object that holds this component. Only the child is
    /// switched off, so the component stays enabled and can bring the card back.
    /// </summary>
    private SceneObject m_Root = null!;
    private GetMoreDiceOfferDisplay m_offerDisplay = null!;
    private OfferConfig.OfferData? m_offerData;
    private ShopConfig.IapProductInfo? m_iapProduct;
    private LayoutElement? m_slotLayoutElement;

    /// <summary>Which of the running offers it shows, from 0.</summary>
    public int offerIndex { get; init; }

    public static GetMoreDiceOfferButton AddTo(SceneObject parent, int index)
    {
        var place = parent.AddBox("Offer " + index).Sized(860, 250);
        var made = place.Add(new GetMoreDiceOfferButton { offerIndex = index, m_slotLayoutElement = place.Add<LayoutElement>() });
        made.m_Root = place.AddPicture("Card", index == 2 ? "shop/tile_gold" : "shop/tile").Fill().Object;
        var items = made.m_Root.AddRow("Items", 4).Anchor(0, 0.5f).Pivot(0, 0.5f).At(26, 2).Sized(540, 180);
        items.Alignment = new Vector2(0, 0.5f);
        made.m_offerDisplay = made.m_Root.Add(new GetMoreDiceOfferDisplay { m_items = [.. Enumerable.Range(0, Slots).Select(slot => ShopBundleItem.AddSlot(items.Object, "Slot " + slot))] });
        var buy = made.m_Root.AddTextButton("Buy", "", made.OnPressed, width: 270).Anchor(1, 0.5f).At(-164, 0);
        buy.IsMain = false;
        var face = buy.Content!.Object;
        // The button's own text serves for the money price, and a second label on the same face
        // for the gem price. The display shows at most one of them.
        made.m_offerDisplay.m_priceLabel = face.Find("Text")!.Get<Label>()!.Fill(22, 36, 22, 18);
        made.m_offerDisplay.m_gemPriceLabel = face.AddLabel("Gems", "", 62).Fill(104, 32, 26, 14).Outlined(Color.FromHex("3C7A24"), 6);
        made.m_offerDisplay.m_gemPriceLabel.Object.AddPicture("Gem", "icons/gem").Anchor(0, 0.5f).At(-38, 4).Sized(90, 90);
        return made;
    }

    public void OnPressed()
    {
        Sounds.ButtonPress();
        // The till is asked first, so the error popup opens even if an offer is at hand. With an
        // open till, an offer without a uniqueOfferId gets no further than the sound.
        if (!Till.IsOpen)
            PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open("TID_TITLE_NETWORK_ERROR", "TID_TITLE_NETWORK_ERROR", showCustomerId: true);
        else if (m_offerData is { uniqueOfferId: { } id })
            EventManager.SendEvent(new TreasureHuntOfferPurchase(id));
    }

    public void CheckSpecialOffer()
    {
        // Both fields have to be renewed before SetRootUIActivity, because that leads on to
        // UpdateDisplay, which reads them.
        m_offerData = FindOffer();
        m_iapProduct = ShopConfig.Instance?.Find(m_offerData?.productId);
        SetRootUIActivity(m_offerData != null);
    }

    protected override void OnCreate()
    {
        EventManager.ConnectFor(this, Events.OfferCacheUpdated, CheckSpecialOffer);
        Hatch.Services?.onPaymentReady += CheckSpecialOffer;
        OfferConfig.Instance?.onOfferConfigUpdated += CheckSpecialOffer;
    }

    protected override void OnEnabled() => CheckSpecialOffer();

    /// <summary>
    /// Takes back the two subscriptions made with += in OnCreate; otherwise those services would
    /// keep calling a destroyed card.
    /// </summary>
    protected override void OnDestroyed()
    {
        Hatch.Services?.onPaymentReady -= CheckSpecialOffer;
        OfferConfig.Instance?.onOfferConfigUpdated -= CheckSpecialOffer;
    }

    /// <summary>A shop that is opened by itself shows what it could sell.</summary>
    private OfferConfig.OfferData? FindOffer()
    {
        if (OfferConfig.Instance is not { } offers)
            return null;
        // Here the location alone decides, whether or not the offer runs. An index past the last
        // match gives null, which hides the card.
        if (FirstScreen.IsOnlyLook)
            return offers.OfferDatas.Where(static offer => offer.offerLocation == OfferConfig.OfferLocation.TreasureHunt).ElementAtOrDefault(offerIndex);
        return offers.GetActiveTreasureHuntDicePackOffer(offerIndex) is { } offer && offers.IsOfferRunningV2(offer) ? offer : null;
    }

    /// <summary>
    /// Calls UpdateDisplay when showing, and may be called back by it with false if there is no
    /// price. That second call skips the update, so the two can't go round in a loop.
    /// </summary>
    private void SetRootUIActivity(bool isActive)
    {
        m_Root.SetActive(isActive);
        // A hidden card also gives up its place in the layout.
        m_slotLayoutElement?.Ignored = !isActive;
        if (isActive)
            UpdateDisplay();
    }

    private void UpdateDisplay()
    {
        if (m_offerData is not { } offer)
            return;
        // The till's own product comes first, and MakeSample fills a gap only in look-only mode.
        // Without a shop product, or with neither source, the result is null and the card goes
        // away.
        var priced = m_iapProduct is not { } product ? null : Till.Find(product.productId) ?? (FirstScreen.IsOnlyLook ? Till.MakeSample(product) : null);
        if (priced == null)
            SetRootUIActivity(false);
        else
            m_offerDisplay.Setup(offer, m_iapProduct!, priced.GetPrice().LocalizedPrice);
    }
}
