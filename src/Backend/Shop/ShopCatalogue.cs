using Plumora.Backend.Services;
using Plumora.Game.Economy;

namespace Plumora.Backend.Shop;

/// <summary>What can be bought, as the games are told.</summary>
public sealed record ShopCatalogue(ShopConfig.IapProductInfo[] Products, OfferConfig.OfferData[] Offers)
{
    public static ShopCatalogue Read(RemoteFiles files) => new(
        (files.Read<ShopConfig.ShopData>("shopConfig.json") ?? new ShopConfig.ShopData()).iapProducts,
        files.Read<OfferConfig.OfferData[]>("offerConfig.json") ?? []);

    public ShopConfig.IapProductInfo? FindProduct(string? id) => Array.Find(Products, product => product.productId == id);

    public OfferConfig.OfferData? FindOffer(string? id) => OfferConfig.OfferData.GetOfferData(Offers, id);
}
