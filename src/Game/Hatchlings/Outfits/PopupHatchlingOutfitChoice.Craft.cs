using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>Outfits are made and improved.</summary>
public partial class PopupHatchlingOutfitChoice
{
    public void OnOutfitCraftClicked(OutfitInfo outfit) { }

    public void OnLevelUpOutfitClicked(OutfitInfo outfit) { }

    /// <summary>What making it costs here; a newcomer's first common outfit is free.</summary>
    public void GetOutfitPrice(OutfitInfo outfit, out int priceLinear, out int priceSeason, out int priceGold)
    {
        priceLinear = priceSeason = priceGold = 0;
        if (m_model.freeOutfitChoice && outfit.rarity2 == OutfitInfo.Rarity2.Common)
            return;
        var costs = GameConfig.GetRoomConfig(m_hatchlingModel.roomIndex)?.craftPrices?.FirstOrDefault(price => price.rarity == outfit.rarity2)?.costs;
        priceLinear = Amount(costs, Inventory.ItemTypes.CraftingToken);
        priceSeason = Amount(costs, Inventory.ItemTypes.CraftingEventToken);
        priceGold = Amount(costs, Inventory.ItemTypes.BirdCoin);
    }

    public bool IsOutfitFree(OutfitInfo outfit)
    {
        GetOutfitPrice(outfit, out int tokens, out int seasonTokens, out int coins);
        return tokens == 0 && seasonTokens == 0 && coins == 0;
    }

    public void GetOutfitLevelUpPrice(OutfitInfo outfit, out int priceLinear, out int priceGold)
    {
        int level = Inventory.Instance?.GetOutfitItem(outfit.outfitId)?.level ?? 0;
        var costs = IslandData.Instance?.GetOutfitLevelUpPrice(level, outfit.rarity2)?.costs;
        priceLinear = costs == null ? -1 : Amount(costs, Inventory.ItemTypes.CraftingToken);
        priceGold = costs == null ? -1 : Amount(costs, Inventory.ItemTypes.BirdCoin);
    }

    private static int Amount(GameConfig.ItemAmount[]? costs, Inventory.ItemTypes type) => costs?.FirstOrDefault(cost => cost.type == type)?.amount ?? 0;
}
