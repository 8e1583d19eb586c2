using Lumet;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>
/// An offer with all that is needed to sell it: its product and the one that its price is compared with, each as the shop and as the
/// store know it. Nothing is sold while one of them is missing.
/// </summary>
public sealed record OfferProducts(
    OfferConfig.OfferData Offer, ShopConfig.IapProductInfo Product, ShopConfig.IapProductInfo Reference, Billing.Product StoreProduct,
    Billing.Product StoreReference)
{
    public static OfferProducts? Find(OfferConfig.OfferData? offer) =>
        Look(offer) is ({ } product, { } reference, { } storeProduct, { } storeReference)
            ? new OfferProducts(offer!, product, reference, storeProduct, storeReference) : null;

    /// <summary>Only to be looked at, where no store is open.</summary>
    public static OfferProducts? MakeSample(OfferConfig.OfferData offer) =>
        ShopConfig.Instance is { } shop && shop.Find(offer.productId) is { } product && shop.Find(offer.referenceProductId) is { } reference
            ? new OfferProducts(offer, product, reference, Till.MakeSample(product), Till.MakeSample(reference)) : null;

    /// <summary>For testers: a line for each thing that is missing.</summary>
    public static string DescribeMissing(string? id, OfferConfig.OfferData? offer)
    {
        var (product, reference, storeProduct, storeReference) = Look(offer);
        (string Name, object? Piece)[] pieces =
        [
            ("m_specialOfferProductId", offer?.productId), ("m_currentOfferData", offer), ("m_iapProduct", product), ("m_catalogProduct", storeProduct),
            ("m_referenceIapProduct", reference), ("m_referenceCatalogProduct", storeReference),
        ];
        return $"INVALID offer: {id}\n" + string.Concat(pieces.Where(static piece => piece.Piece == null).Select(static piece => piece.Name + " is null\n"));
    }

    /// <summary>What the same gems cost in the product that it is compared with, and how much less is asked here; none when it isn't less.</summary>
    public (string Price, int Percent)? FindDiscount()
    {
        float price = PopupSpecialOffer.GetUnformattedPrice(StoreProduct);
        int gems = Offer.referenceGemValue < 1 ? Product.hardCoins : Offer.referenceGemValue;
        float ratio = price / gems / (PopupSpecialOffer.GetUnformattedPrice(StoreReference) / Reference.hardCoins);
        // Products without gems or without a price have nothing to compare.
        return ratio is > 0 and <= 1 && (double)price / ratio < (double)decimal.MaxValue
            ? (CurrencyUtils.FormatCurrency((decimal)(price / ratio), StoreProduct.GetCurrencyCode()), 100 - (int)MathF.Ceiling(ratio * 100))
            : null;
    }

    private static (ShopConfig.IapProductInfo? Product, ShopConfig.IapProductInfo? Reference, Billing.Product? StoreProduct, Billing.Product? StoreReference)
        Look(OfferConfig.OfferData? offer)
    {
        if (offer == null || string.IsNullOrEmpty(offer.productId))
            return default;
        // A product can't be its own measure.
        string? reference = offer.referenceProductId == offer.productId ? null : offer.referenceProductId;
        return (ShopConfig.Instance?.Find(offer.productId), ShopConfig.Instance?.Find(reference), Till.Find(offer.productId), Till.Find(reference));
    }
}
