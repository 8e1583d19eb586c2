using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>Outfits are made and improved.</summary>
public partial class PopupHatchlingOutfitChoice
{
    public void OnOutfitCraftClicked(OutfitInfo outfit) { }

    public void OnLevelUpOutfitClicked(OutfitInfo outfit) { }

    /// <summary>What making it costs here; a newcomer's first common outfit is free.</summary>
    public void GetOutfitPrice(OutfitInfo outfit, out int priceLinear, out int priceSeason, out int priceGold) =>
        (priceLinear, priceSeason, priceGold) = m_model.freeOutfitChoice && outfit.rarity2 == OutfitInfo.Rarity2.Common
            ? OutfitPrice.Free
            : OutfitPrice.OfCraft(GameConfig.GetRoomConfig(m_hatchlingModel.roomIndex), outfit.rarity2) ?? OutfitPrice.Free;

    public bool IsOutfitFree(OutfitInfo outfit)
    {
        GetOutfitPrice(outfit, out int tokens, out int seasonTokens, out int coins);
        return new OutfitPrice(tokens, seasonTokens, coins).IsFree;
    }

    public void GetOutfitLevelUpPrice(OutfitInfo outfit, out int priceLinear, out int priceGold)
    {
        int level = Inventory.Instance?.GetOutfitItem(outfit.outfitId)?.level ?? 0;
        (priceLinear, _, priceGold) = OutfitPrice.OfLevelUp(IslandData.Instance?.GetOutfitLevelUpPrice(level, outfit.rarity2)) ?? new OutfitPrice(-1, 0, -1);
    }
}
