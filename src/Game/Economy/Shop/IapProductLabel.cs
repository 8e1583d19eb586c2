namespace Plumora.Game.Economy;

/// <summary>The ribbon of a tile.</summary>
public enum IapProductLabel
{
    None = 0,
    BestValue = 1,
    MostPopular = 2,
}
