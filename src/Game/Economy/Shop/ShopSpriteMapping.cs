using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>The pictures that offers name by a key; none for a key that nobody knows.</summary>
public static partial class ShopSpriteMapping
{
    public static Sprite? GetOfferBannerIconSprite(string? iconType) => null;

    public static Sprite? GetOfferIconBackground(string? backgroundType) => null;
}
