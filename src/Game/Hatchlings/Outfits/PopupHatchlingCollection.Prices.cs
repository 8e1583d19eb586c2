namespace Plumora.Game.Hatchlings;

public sealed partial class PopupHatchlingCollection
{
    /// <summary>-1 when there is nothing above the level.</summary>
    public static void GetPriceForOutfitLevel(int level, OutfitInfo.Rarity2 rarity, out int priceLinear, out int priceGold) =>
        (priceLinear, _, priceGold) = OutfitPrice.OfLevelUp(IslandData.Instance?.GetOutfitLevelUpPrice(level, rarity)) ?? OutfitPrice.Unknown;

    public static void GetOutfitLevelUpPrice(OutfitInfo outfit, out int priceLinear, out int priceGold) =>
        GetPriceForOutfitLevel(HatchlingSeedManager.StaticGetOutFitLevelFromOutfitID(outfit.outfitId), outfit.rarity2, out priceLinear, out priceGold);
}
