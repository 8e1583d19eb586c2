using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>A picture that is another one during a season.</summary>
public sealed class OfferThemeItem : Component
{
    public required Picture imgTheme { get; init; }

    public required string genericTheme { get; init; }

    public required string seasonalTheme { get; init; }

    public void UpdateTheme(OfferConfig.OfferTheme theme) =>
        imgTheme.Sprite = Pictures.Get(theme == OfferConfig.OfferTheme.Seasonal ? seasonalTheme : genericTheme) ?? imgTheme.Sprite;
}
