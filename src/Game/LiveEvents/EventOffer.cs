using System.Collections;
using System.Globalization;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>Something that an event sells for money on a screen of its own.</summary>
public sealed class EventOffer(string productId, OfferConfig.OfferType type)
{
    private readonly OfferProducts? m_goods = Find(OfferConfig.Instance?.GetOfferByProductIdAndType(productId, type));

    /// <summary>All that is needed to sell it is known.</summary>
    public bool IsComplete => m_goods != null;

    /// <summary>Only the store knows it. Until that is open, no number stands there.</summary>
    public string Price => m_goods?.StoreProduct.GetPrice().LocalizedPrice ?? Localizer.Localize("TID_BUY_NOW");

    public string GemValue => (ShopConfig.Instance?.Find(productId)?.hardCoins ?? 0).ToString(CultureInfo.InvariantCulture);

    /// <summary>A screen that is opened by itself has no store, and still shows what things cost.</summary>
    private static OfferProducts? Find(OfferConfig.OfferData? offer) =>
        OfferProducts.Find(offer) ?? (offer != null && FirstScreen.IsOnlyLook ? OfferProducts.MakeSample(offer) : null);

    /// <summary>Says that the event is over, where it is.</summary>
    public static bool CheckRunning(bool isRunning)
    {
        if (!isRunning)
            PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open("TID_EVENT_END", "TID_EVENT_FINISHED");
        return isRunning;
    }

    /// <param name="openReason">For who counts purchases.</param>
    /// <param name="delivered">Gets what the server gave.</param>
    /// <param name="paid">The store was paid, and the server hasn't answered yet.</param>
    /// <param name="syncFailed">The store was paid, the server can't be reached, and the player has been told so.</param>
    /// <param name="failed">Nothing will be delivered now, whatever the reason.</param>
    public void Buy(string openReason, Action<GachaGiftItem[]> delivered, Action? paid = null, Action? syncFailed = null, Action? failed = null)
    {
        if (m_goods is not { } goods)
        {
            Log.Error("Invalid event product: " + productId);
            return;
        }

        OfferConfig.Instance!.PurchaseNormalOffer(goods.Product, openReason, goods.Offer, goods.StoreProduct, null, paid, _ =>
        {
            AudioWrapper.Instance.PostEvent("ui_buygems");
            if (Till.TakeDelivery(goods.Offer.productId) is { } gifts)
            {
                delivered(gifts);
                return;
            }

            PopupManager.Instance!.GetPopup<PopupWait>()?.Close();
            Log.Error("Error! Server response doesn't contain the purchased product");
            failed?.Invoke();
        }, failed, syncFailed);
    }

    /// <summary>Something breaks, and what was in it flies home.</summary>
    /// <param name="prepare">Puts on the stage what breaks.</param>
    public static IEnumerator CoReveal(GachaGiftItem[] gifts, Action<ChestUnboxer> prepare)
    {
        var popups = PopupManager.Instance!;
        popups.GetPopup<PopupWait>()?.Close();
        prepare(popups.ChestUnboxer);
        return popups.ChestUnboxer.CoOpen(gifts);
    }
}
