using System.Globalization;
using Lumet;
using Plumora.Engine;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Economy;

/// <summary>The store, as this moment's session knows it.</summary>
public static class Till
{
    public static bool IsOpen => Payment is { IsInitialized: true };

    /// <summary>Empty until it is open.</summary>
    public static IReadOnlyList<Billing.Product> Products => Payment?.GetProducts() ?? [];

    private static Billing? Payment => Hatch.Services?.Payment;

    /// <summary>Calls each time that the store opens, for as long as the owner's object lives.</summary>
    public static void WhenOpened(Component owner, Action handler)
    {
        if (Hatch.Services is not { } services)
            return;
        services.onPaymentReady += handler;
        owner.Object.Removed += () => services.onPaymentReady -= handler;
    }

    public static Billing.Product? Find(string? id) => Products.FirstOrDefault(product => product.VirtualProductName == id);

    /// <summary>One of the two is called. Whoever shows a product may have got it from a session that is over.</summary>
    public static void Purchase(Billing.Product product, Action<Billing.PurchaseInfo> onSuccess, Billing.PurchaseErrorHandler onError)
    {
        PlayerState.Current.Deliveries.Remove(product.VirtualProductName);
        if (Find(product.VirtualProductName) is { } known)
            Payment!.Purchase(known, onSuccess, onError);
        else
            onError(Billing.ErrorCode.ErrorNotInitialized, new Billing.PurchaseInfo { Product = product, Status = Billing.PurchaseInfo.PurchaseStatus.Unavailable });
    }

    /// <summary>What the server gave for the product, to be shown now; none when it hasn't said.</summary>
    public static GachaGiftItem[]? TakeDelivery(string? productId) =>
        PlayerState.Current.Deliveries.Remove(productId ?? "", out var given) ? given : null;

    /// <summary>What the store would say of a product; only to look at.</summary>
    public static Billing.Product MakeSample(ShopConfig.IapProductInfo product)
    {
        var price = new Billing.CatalogPrice(
            "USD", (ulong)(product.lumetReferencePriceUSD * 1_000_000), "US", "$" + product.lumetReferencePriceUSD.ToString("0.00", CultureInfo.InvariantCulture));
        return new Billing.Product { VirtualProductName = product.productId ?? "", VirtualProductId = "", Price = price, UsdDefaultPrice = price };
    }
}
