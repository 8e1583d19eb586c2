using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Player;

/// <summary>Checks built-in values for their authors.</summary>
public sealed partial class GameConfig
{
    private static readonly Inventory.ItemTypes[] s_offlineGifts =
    [
        Inventory.ItemTypes.HardCoin,
        Inventory.ItemTypes.BirdCoin,
        Inventory.ItemTypes.PreGameBoosterPyrraAndVexel,
        Inventory.ItemTypes.PreGameBoosterThudra,
        Inventory.ItemTypes.PreGameBoosterPyrraVexelThudra,
        Inventory.ItemTypes.BoosterHulvar,
        Inventory.ItemTypes.LevelBoundInventoryItem,
        Inventory.ItemTypes.UnlimitedLives,
        Inventory.ItemTypes.Outfit,
        Inventory.ItemTypes.CraftingToken,
    ];

    public ValidationResult Validate(params object[] dependencies)
    {
        string? problem = FindDoubleHatchling();
        if (problem == null)
            CorrectRewards();
        m_validationMessage = problem ?? FindCraftingFault() ?? FindOfflineGachaFault() ?? FindOtherFault() ?? "";
        return new ValidationResult(m_validationMessage.Length == 0, m_validationMessage);
    }

    private string? FindDoubleHatchling()
    {
        var seen = new Dictionary<string, int>();
        var rooms = m_data.roomConfigs ?? [];
        for (int i = 0; i < rooms.Length; i++)
        {
            foreach (var entry in rooms[i].roomHatchlings ?? [])
            {
                string id = entry.hatchling ?? "";
                if (seen.TryGetValue(id, out int room) && room != i)
                    return $"Hatchling {id} duplicate in room index: {i}";
                seen[id] = i;
            }
        }

        return null;
    }

    private void CorrectRewards()
    {
        foreach (var reward in (m_data.roomConfigs ?? []).SelectMany(room => room.roomHatchlings ?? []).SelectMany(entry => entry.rewardItems ?? []))
        {
            if (reward.type != Inventory.ItemTypes.LevelBoundInventoryItem)
                reward.levelBoundType = LevelBoundInventoryItem.LevelBoundItemTypes.None;
        }
    }

    private string? FindCraftingFault() => (m_data.roomConfigs ?? []).Select(FindCraftingFault).FirstOrDefault(problem => problem != null);

    private static string? FindCraftingFault(RoomConfig room)
    {
        if (room.craftPrices == null)
            return "Missing crafting costs for room " + room.roomId;
        var seen = new HashSet<OutfitInfo.Rarity2>();
        foreach (var price in room.craftPrices)
        {
            string where = $"cost for rarity {price.rarity} in room {room.roomId}";
            var costs = price.costs ?? [];
            if (!seen.Add(price.rarity))
                return $"Crafting cost for rarity {price.rarity} specified more than once in room {room.roomId}";
            if (!costs.Any(cost => cost.type == Inventory.ItemTypes.CraftingToken))
                return "Missing normal crafting " + where;
            if (!costs.Any(cost => cost.type == Inventory.ItemTypes.CraftingEventToken))
                return "Missing season crafting " + where;
            if (!costs.Any(cost => cost.type == Inventory.ItemTypes.BirdCoin))
                return "Missing gold crafting " + where;
            if (costs.Any(cost => cost.amount < 0))
                return "Invalid crafting " + where;
        }

        return seen.Contains(OutfitInfo.Rarity2.Any) || seen.Count == 4 ? null : $"Room {room.roomId} doesn't have all crafting prices";
    }

    private string? FindOfflineGachaFault()
    {
        var list = m_data.offlineGachaConfig?.rewardList ?? [];
        for (int i = 0; i < list.Length; i++)
        {
            var wrong = Array.Find(list[i].rewards ?? [], reward => !s_offlineGifts.Contains(reward.type));
            if (wrong != null)
                return $"Invalid offline gacha reward ({i}) type {wrong.type} is not allowed!";
        }

        return null;
    }

    private string? FindOtherFault()
    {
        foreach (var rarity in Enum.GetValues<OutfitInfo.Rarity2>())
        {
            if (rarity != OutfitInfo.Rarity2.Any && !Array.Exists(m_data.outfitRarityCoinsReward ?? [], reward => reward.rarity == rarity))
                return "Can't find outfit rarity coins reward for " + rarity;
        }

        if (m_data.freeGachaEnabledAtLevel > m_data.videoRewardGachaEnabledAtLevel)
            return "freeGachaEnabledAtLevel must be <= videoRewardGachaEnabledAtLevel";
        return m_builtInDataOnly ? "Only built-in values are used: turn the switch off" : null;
    }
}
