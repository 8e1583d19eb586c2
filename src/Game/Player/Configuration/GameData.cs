using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.Player;

/// <summary>
/// The pictures, names and colours of things that screens look up by their type. Pictures are named; whoever draws them gets them
/// by that name.
/// </summary>
public sealed partial class GameData : SceneSingleton<GameData, SingletonPolicyDontDestroy>
{
    public string m_validateMessage = "";
    public List<string> m_preGameBoostersSprites = [];
    public List<string> m_preGameBoostersNames = [];
    public List<string> m_preGameBoostersDescription = [];
    public List<string> m_objectiveEnemyIcons = [];
    public string m_objectiveGrandhogIcon = "";
    public string m_objectiveVacuumPigIcon = "";
    public string m_objectiveTruffleHogIcon = "";
    public string m_objectiveBombNestIcon = "";
    public string m_objectiveMudIcon = "";
    public string m_objectiveGrassIcon = "";
    public string m_objectiveRescueIcon = "";
    public string m_objectiveGooIcon = "";
    public string m_objectiveMushroomIcon = "";
    public string m_objectiveFlowerIcon = "";
    public string m_objectiveReinforcedCrateeIcon = "";
    public string m_objectiveHeroAllIcon = "";
    public List<string> m_objectiveMatchablesIcons = [];
    public List<string> m_objectiveThemeMatchablesIcons = [];
    public List<string> m_objectiveStaticIcons = [];
    public List<string> m_objectiveHeroIcons = [];
    public List<string> m_objectiveBlockerIcons = [];
    public List<string> m_objectiveLavaIcons = [];
    public string m_objectiveColoredLavaIcon = "";
    public string m_objectiveLavaIcon = "";
    public List<string> m_objectiveGemblockMarbleIcons = [];
    public string m_objectiveGemblockMarbleAllIcon = "";
    public string m_objectiveIceIcon = "";
    public string m_objectiveBlockerIcon = "";
    public string[] m_levelGiftIcons = [];
    public string[] m_levelGiftNames = [];
    public string[] m_inventoryItemSprites = [];
    public List<string> m_inventoryItemNames = [];
    public string m_preRegRewardIcon = "";
    public List<Color> m_rarityColors = [];
    public List<ItemValueData> m_itemValues = [];

    /// <summary>For authors: what is missing from the lists. The last finding is the one that is shown.</summary>
    public void ValidateLists()
    {
        m_validateMessage = "";
        int items = Enum.GetValues<Inventory.ItemTypes>().Length;
        int gifts = Enum.GetValues<LevelBoundInventoryItem.LevelBoundItemTypes>().Length;
        int rarities = Enum.GetValues<Hatchlings.OutfitInfo.Rarity2>().Length;
        if (m_inventoryItemSprites.Length < items)
            m_validateMessage = "Not all item types have assigned icons. Must be " + items;
        if (m_levelGiftIcons.Length < gifts)
            m_validateMessage = "Not all level gift types have assigned icons. Must be " + gifts;
        if (m_rarityColors.Count != rarities)
            m_validateMessage = "Not all outfit rarity have assigned color. Must be " + rarities;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Records.Overwrite(this, BuiltInConfig.Current.Read("gameData"));
    }
}

/// <summary>What a reward is worth in gems.</summary>
public sealed class ItemValueData
{
    public GiftConfig.GiftBucketReward? item;
    public int gemValue;
}
