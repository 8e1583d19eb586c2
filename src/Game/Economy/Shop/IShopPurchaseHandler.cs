using Lumet;

namespace Plumora.Game.Economy;

/// <summary>Sells what a tile shows.</summary>
public interface IShopPurchaseHandler
{
    void OnPurchaseStarted(ShopItem tile, ShopConfig.IapProductInfo product, Billing.Product storeProduct);
}
