using System.Text.Json;
using Plumora.Backend.Services;
using Plumora.Game.Economy;
using Plumora.Game.Player;

namespace Plumora.Backend.Shop;

/// <summary>What can be bought, as the games are told.</summary>
public sealed record ShopCatalogue(ShopConfig.IapProductInfo[] Products, OfferConfig.OfferData[] Offers)
{
    public static ShopCatalogue Read(RemoteFiles files) => new(
        (Read<ShopConfig.ShopData>(files, "shopConfig.json") ?? new ShopConfig.ShopData()).iapProducts,
        Read<OfferConfig.OfferData[]>(files, "offerConfig.json") ?? []);

    public ShopConfig.IapProductInfo? FindProduct(string? id) => Array.Find(Products, product => product.productId == id);

    public OfferConfig.OfferData? FindOffer(string? id) => OfferConfig.OfferData.GetOfferData(Offers, id);

    private static T? Read<T>(RemoteFiles files, string name) => files.Read(name) is { } bytes ? JsonSerializer.Deserialize<T>(bytes, Records.Plain) : default;
}
