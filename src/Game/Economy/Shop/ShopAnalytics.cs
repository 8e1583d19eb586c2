using System.Globalization;
using Lumet;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Economy;

/// <summary>What is bought and not bought, for people who want to know whether the shop is a good one.</summary>
public static class ShopAnalytics
{
    /// <summary>The store was paid, whatever the game's server answered.</summary>
    public static void IAPSuccess(
        string? shopEntryPoint, Billing.PurchaseInfo payment, string productCategory, float priceInUSD, GameRequestError serverResult,
        string purchaseItemIndex, IReadOnlyDictionary<string, string>? offerData, string? uniqueOfferId)
    {
        SendPurchase(payment.TransactionId, payment.PurchaseId, payment.Product.VirtualProductName, shopEntryPoint, productCategory,
            priceInUSD.ToString(CultureInfo.InvariantCulture), serverResult, purchaseItemIndex, offerData, uniqueOfferId);
        GameProgress.Instance?.IncIapCount();
    }

    public static void FreeOfferSuccess(
        string? shopEntryPoint, string productId, string productCategory, GameRequestError serverResult, string purchaseItemIndex,
        IReadOnlyDictionary<string, string>? offerData, string? uniqueOfferId) =>
        SendPurchase("FreeOffer", "FreeOffer", productId, shopEntryPoint, productCategory, "0", serverResult, purchaseItemIndex, offerData, uniqueOfferId);

    public static void GemOfferSuccess(
        string? shopEntryPoint, string productId, string productCategory, int gemPrice, GameRequestError serverResult, string purchaseItemIndex,
        IReadOnlyDictionary<string, string>? offerData, string? uniqueOfferId) => SendPurchase(
        "GemOffer", "GemOffer", productId, shopEntryPoint, productCategory, gemPrice.ToString(CultureInfo.InvariantCulture), serverResult, purchaseItemIndex,
        offerData, uniqueOfferId);

    public static void IAPFailure(string errorMessage, Billing.PurchaseInfo? payment = null) => GameAnalytics.Send("iap_fail", GameAnalytics.Optional(
        ("error_msg", errorMessage), ("iap_receipt_id", payment?.TransactionId), ("iap_product_id", payment?.Product.VirtualProductName),
        ("iap_previous_purchases", GameProgress.Instance?.GetIapCount())));

    public static void LogFacebookCheckoutStarted() => GameAnalytics.LogSocialEvent("fb_mobile_initiated_checkout");

    public static void LogFacebookSale(Billing.Product product, Billing.PurchaseInfo payment) => GameAnalytics.LogSocialEvent(
        "fb_mobile_purchase", product.GetReferencePrice(), GameAnalytics.Values(("currency", "USD"), ("iap_product_id", payment.Product.VirtualProductId), ("iap_category", "gems"), ("price", product.GetReferencePrice())));

    /// <summary>One of the packs that always stand in the shop. The store was paid, so it counts whatever the game's server answered.</summary>
    public static void LogPackSale(
        string entryPoint, Billing.PurchaseInfo payment, Billing.Product storeProduct, ShopConfig.IapProductInfo product, GameRequestError serverResult, string index)
    {
        IAPSuccess(entryPoint, payment, "gems", storeProduct.GetReferencePrice(), serverResult, index, null, null);
        LogFacebookSale(storeProduct, payment);
        GameAnalytics.CurrencyGain(new GameAnalytics.CurrencyGainParams
        {
            type = GameAnalytics.CurrencyType.Hard, action = "purchase", actionSub1 = product.productId, amount = product.hardCoins, shopScreen = "shop",
            levelName = PopupShop.GetLevelNameIfInGame(),
        });
        UserAcquisitionDataManager.Instance?.UpdatePurchaseCount();
    }

    private static void SendPurchase(
        string receipt, string purchase, string product, string? entryPoint, string category, string price, GameRequestError serverResult, string index,
        IReadOnlyDictionary<string, string>? offerData, string? offer) => GameAnalytics.Send("iap", GameAnalytics.With(
        offerData,
        ("iap_receipt_id", receipt), ("iap_product_id", product), ("iap_purchase_id", purchase), ("iap_category", category),
        ("iap_previous_purchases", GameProgress.Instance?.GetIapCount()), ("offer", offerData == null ? "0" : "1"), ("landing_screen", entryPoint),
        ("level_name", entryPoint == "out_of_turns" ? GameManager.Instance?.CurrentLevelName : null), ("price", price),
        ("server_result", (int)serverResult), ("iap_index", index), ("offer_id", offer)));
}
