using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>What it takes to make an outfit or to raise its level. The game shows it, the server takes it.</summary>
/// <param name="Linear">Sewing tokens.</param>
/// <param name="Season">Sewing tokens of a festival.</param>
/// <param name="Gold">Coins.</param>
public readonly record struct OutfitPrice(int Linear, int Season, int Gold)
{
    /// <summary>The best that an outfit can become.</summary>
    public const int TopLevel = 3;

    public static OutfitPrice Free => default;

    /// <summary>Nobody has set a price, so it isn't for sale.</summary>
    public static OutfitPrice Unknown => new(-1, -1, -1);

    public bool IsFree => this == Free;

    /// <summary>Each room has its own prices; one for any rarity holds where the rarity has none. None at all: it can't be made there.</summary>
    public static OutfitPrice? OfCraft(GameConfig.RoomConfig? room, OutfitInfo.Rarity2 rarity)
    {
        var prices = room?.craftPrices ?? [];
        var price = Array.Find(prices, row => row.rarity == rarity) ?? Array.Find(prices, static row => row.rarity == OutfitInfo.Rarity2.Any);
        return price == null ? null : Of(price.costs);
    }

    /// <summary>None when there is nothing above the level.</summary>
    public static OutfitPrice? OfLevelUp(LevelUpPrice? price) => price == null ? null : Of(price.costs) with { Season = 0 };

    private static OutfitPrice Of(GameConfig.ItemAmount[]? costs)
    {
        return new OutfitPrice(Amount(Inventory.ItemTypes.CraftingToken), Amount(Inventory.ItemTypes.CraftingEventToken), Amount(Inventory.ItemTypes.BirdCoin));

        int Amount(Inventory.ItemTypes type) => Array.Find(costs ?? [], cost => cost.type == type)?.amount ?? 0;
    }
}
