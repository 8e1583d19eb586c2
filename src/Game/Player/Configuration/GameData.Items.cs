using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using LevelBoundItemTypes = Plumora.Game.Player.LevelBoundInventoryItem.LevelBoundItemTypes;

namespace Plumora.Game.Player;

/// <summary>Names, icons and worth of what can be owned or won.</summary>
public sealed partial class GameData
{
    public List<Color> RarityColors => m_rarityColors;

    public string? GetBoosterSprite(ItemTypes boosterType)
    {
        int position = BoosterPlace(boosterType).Icon;
        if (position < 0)
            Log.Error("GameData :: missing booster icon for " + boosterType);
        return At(m_preGameBoostersSprites, position);
    }

    public string GetBoosterName(ItemTypes boosterType) => BoosterText(m_preGameBoostersNames, BoosterPlace(boosterType).Name, "name", boosterType);

    public string GetBoosterDescription(ItemTypes boosterType) =>
        BoosterText(m_preGameBoostersDescription, BoosterPlace(boosterType).Description, "description", boosterType);

    public string GetLevelGiftName(LevelBoundItemTypes type) => m_levelGiftNames[(int)type];

    public string GetLevelGiftSprite(LevelBoundItemTypes type) => m_levelGiftIcons[(int)type];

    public string? GetInventoryItemSprite(ItemTypes itemType, LevelBoundItemTypes levelBoundType = LevelBoundItemTypes.None, string? stringId = null)
    {
        if (BoosterPlace(itemType).Icon >= 0)
            return GetBoosterSprite(itemType);
        if (itemType == ItemTypes.LevelBoundInventoryItem)
            return GetLevelGiftSprite(levelBoundType);
        if (itemType == ItemTypes.QuestKey)
            return QuestKeySprite;

        int position = (int)itemType;
        if (position < 0 || position >= m_inventoryItemSprites.Length)
            Log.Error("GameData :: GetInventoryItemSprite :: can't find sprite for " + itemType);
        else
            return m_inventoryItemSprites[position];
        return m_inventoryItemSprites.FirstOrDefault();
    }

    public string GetInventoryItemNameTextId(ItemTypes itemType, LevelBoundItemTypes levelBoundType = LevelBoundItemTypes.None) => itemType switch
    {
        ItemTypes.HardCoin => m_inventoryItemNames[0],
        ItemTypes.BirdCoin => m_inventoryItemNames[1],
        ItemTypes.CraftingToken => m_inventoryItemNames[2],
        ItemTypes.CraftingEventToken => m_inventoryItemNames[3],
        ItemTypes.LevelBoundInventoryItem => GetLevelGiftName(levelBoundType),
        ItemTypes.GachaToken => "TID_GACHA_KEY_NAME_BASIC",
        ItemTypes.GachaTokenGood => "TID_GACHA_KEY_NAME_PREMIUM",
        ItemTypes.UnlimitedLives => "TID_UNLIMITED_LIVES",
        ItemTypes.QuestKey => "TID_QUEST_KEY",
        ItemTypes.BingoToken => "TID_BINGO_BLAST_TOKEN",
        ItemTypes.GachaTokenHelp => "TID_GACHA_KEY_NAME_HELP",
        ItemTypes.MicroMissionBoost2 => "TID_MICRO_EVENT_2X_SCORE_MULTIPLIER",
        ItemTypes.MicroMissionBoost3 => "TID_MICRO_EVENT_3X_SCORE_MULTIPLIER",
        ItemTypes.RaidToken => "TID_RAID_TOKEN",
        ItemTypes.BattlePassTokenDoubler => "TID_BP_DOUBLER",
        ItemTypes.TreasureHuntDice => "TID_DICE",
        ItemTypes.TreasureHuntPointBoost => "TID_TREASUREHUNT_POINT",
        _ => BoosterPlace(itemType).Name >= 0 ? GetBoosterName(itemType) : itemType.ToString(),
    };

    public string GetInventoryItemName(ItemTypes itemType, LevelBoundItemTypes levelBoundType = LevelBoundItemTypes.None) =>
        Localizer.Localize(GetInventoryItemNameTextId(itemType, levelBoundType));

    /// <summary>What a reward is worth in gems, by what one unit of its kind is worth.</summary>
    public float GetItemGemValue(GachaGiftItem item)
    {
        if (item.type == ItemTypes.HardCoin)
            return item.count;
        var rarity = item.type == ItemTypes.Outfit ? IslandData.Instance?.GetOutfitInfo(item.stringId)?.rarity2 : null;
        var value = m_itemValues.FindLast(entry => entry.item?.type == item.type && item.type switch
        {
            ItemTypes.Outfit => rarity == entry.item.outfitRarity,
            ItemTypes.LevelBoundInventoryItem => item.levelBoundType == entry.item.levelBound,
            _ => true,
        });
        if (value?.item is { } reward)
            return (reward.min < 1 ? 0 : (float)value.gemValue / reward.min) * item.count;
        Log.Warning("Item worth data not found for: " + item.type);
        return 0;
    }

    /// <summary>Where a booster stands in the three lists; -1 where it has no place.</summary>
    private static (int Icon, int Name, int Description) BoosterPlace(ItemTypes type) => type switch
    {
        ItemTypes.PreGameBoosterPyrraAndVexel => (0, 0, 0),
        ItemTypes.PreGameBoosterThudra => (1, 1, 1),
        ItemTypes.PreGameBoosterPyrraVexelThudra => (2, 2, 2),
        ItemTypes.BoosterHulvar => (3, 3, 3),
        ItemTypes.InGameBoosterPyrra => (4, -1, -1),
        ItemTypes.InGameBoosterVexel => (5, -1, -1),
        ItemTypes.InGameBoosterThudra => (1, -1, -1),
        ItemTypes.BoosterHammer => (6, 4, 4),
        ItemTypes.PreGameBoosterPyrraVexelTemp => (7, 0, -1),
        ItemTypes.PreGameBoosterPyrraThudraTemp => (8, 1, -1),
        ItemTypes.PreGameBoosterPyrraVexelThudraTemp => (9, 2, -1),
        ItemTypes.BoosterColorRemover => (10, 5, 5),
        _ => (-1, -1, -1),
    };

    private static string BoosterText(List<string> texts, int position, string what, ItemTypes type)
    {
        if (position >= 0)
            return texts[position];
        Log.Error($"GameData :: missing booster {what} for {type}");
        return "";
    }

    private static T Rank<T>(List<T> ranks, int rank)
    {
        if (rank >= 0 && rank < ranks.Count)
            return ranks[rank];
        Log.Info($"GameData :: GetLeagueRankData :: {rank} is out of range");
        return ranks[0];
    }
}
