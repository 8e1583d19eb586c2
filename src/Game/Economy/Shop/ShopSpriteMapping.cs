using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>
/// The pictures of products and offers, which content/art/shop keeps under the names that these are given by; none for a name that nobody
/// knows. What stands on the out-of-moves banner has a form of its own.
/// </summary>
public static partial class ShopSpriteMapping
{
    /// <summary>What a product's name promises, where it has a picture of its own.</summary>
    public static Sprite? GetProductSprite(ShopConfig.IapProductInfo product) => Get("pack", product.productId) ?? GetProductSprite(product.icon);

    public static Sprite? GetProductSprite(ShopConfig.IapProductIcon icon) => Get("pack", icon.ToString().ToLowerInvariant());

    public static Sprite? GetProductBackgroundSprite(ShopConfig.IapProductBackground background) =>
        Pictures.Get(background == ShopConfig.IapProductBackground.Highlight ? "shop/tile_gold" : "shop/tile");

    public static Sprite? GetOfferButtonIconSprite(string? iconType) => Get("icon", iconType);

    public static Sprite? GetOfferBannerIconSprite(string? iconType) => Get("icon", iconType, "_banner");

    public static Sprite? GetOfferIconBackground(string? backgroundType) => Get("button", backgroundType);

    public static Sprite? GetOfferBannerBackground(string? backgroundType) => Get("button", backgroundType, "_banner");

    public static Sprite? GetOfferPopupBackground(string? backgroundType) => Get("offer", backgroundType);

    private static Sprite? Get(string kind, string? name, string form = "") =>
        string.IsNullOrEmpty(name) ? null : Pictures.Get($"shop/{kind}_{name}{form}");
}
