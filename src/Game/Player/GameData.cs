/*
 * Holds the table that turns types, such as items, gifts, quests, chests and leagues, into picture
 * names, titles and colours for screens. OnCreate lets the base set itself up and then lays the
 * "gameData" record of the built-in configuration over the fields, so the values declared here are
 * starting values and lookups belong after that step. ValidateLists compares some of the lists
 * with the enums they serve and leaves its finding in m_validateMessage. The small classes below
 * are the rows of the lists.
 */
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Quests;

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
    public List<string> m_streakBoostersSprites = [];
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
    public string m_streakIcon = "";
    public string m_superStreakIcon = "";
    /// <summary>
    /// Must have exactly as many entries as Hatchlings.OutfitInfo.Rarity2 has members; one too many
    /// is reported just like one too few.
    /// </summary>
    public List<Color> m_rarityColors = [];
    public List<QuestTypeSprite> m_questIcons = [];
    public List<ChestData> m_chests = [];
    public List<LeagueData> m_leagues = [];
    public List<LeaguePrizeData> m_leagueRanks = [];
    public List<SSLeaguePrizeData> m_ssLeagueRanks = [];
    public List<ItemValueData> m_itemValues = [];
    public List<string> m_battlePassTokenSprites = [];
    public List<string> m_battlePassIconSprites = [];
    public List<string> m_battlePassTicketSprites = [];
    public List<string> m_battlePassSkeletonDataAssets = [];
    public List<string> m_battlePassHeaderSprites = [];
    public List<string> m_battlePassBgSprites = [];
    public List<string> m_battlePassBgDecorSprites = [];
    public List<string> m_battlePassChestSprites = [];
    public List<string> m_battlePassShopBannerSprites = [];
    public List<string> m_battlePassButtonBgSprites = [];
    public Color m_battlePassPremiumProfileNameColor;
    public Color m_battlePassNormalProfileNameColor;
    public Color m_battlePassPremiumProfileNameColorOutline;
    public Color m_battlePassNormalProfileNameColorOutline;

    /// <summary>For authors: what is missing from the lists. The last finding is the one that is shown.</summary>
    public void ValidateLists()
    {
        m_validateMessage = "";
        // GetValues gives one entry per declared member, so the required number grows by itself
        // when a type is added to the enum.
        int items = Enum.GetValues<Inventory.ItemTypes>().Length;
        int gifts = Enum.GetValues<LevelBoundInventoryItem.LevelBoundItemTypes>().Length;
        int rarities = Enum.GetValues<Hatchlings.OutfitInfo.Rarity2>().Length;
        // Each failed check overwrites the message of the one before. With too few item icons and
        // a wrong number of colours, the text names the colours alone; the icons come up on the
        // next run after the colours are right.
        if (m_inventoryItemSprites.Length < items)
            m_validateMessage = "Not all item types have assigned icons. Must be " + items;
        if (m_levelGiftIcons.Length < gifts)
            m_validateMessage = "Not all level gift types have assigned icons. Must be " + gifts;
        // Unlike the two checks above, this tests for inequality: with 5 rarities, 4 and 6 colours
        // are both reported, while 6 icons for 5 gift types would pass.
        if (m_rarityColors.Count != rarities)
            m_validateMessage = "Not all outfit rarity have assigned color. Must be " + rarities;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Overwrite works on this same instance instead of making a new one, so whoever already
        // holds the singleton sees the loaded values.
        Records.Overwrite(this, BuiltInConfig.Current.Read("gameData"));
    }
}

/// <summary>
/// Pairs one quest type with the name of its picture. m_questIcons is a plain list, so nothing here
/// stops two rows from naming the same type.
/// </summary>
public sealed class QuestTypeSprite
{
    public QuestType questType;
    public string sprite = "";
}

public enum ChestType
{
    Unknown = 0,
    Event = 1,
    EventDig = 2,
    SeasonStandard = 3,
    SeasonGrand = 4,
    SeasonDig = 5,
    OffSeasonGrand = 6,
    OffSeasonStandard = 7,
    OffSeasonDig = 8,
}

/// <summary>
/// A row of m_chests. Its two templates are kept out of JSON, so they are null until code assigns
/// them, while the other members can come from the record.
/// </summary>
public sealed class ChestData
{
    public ChestType chestType;

    /// <summary>The chest as it stands on the island, and as screens show it.</summary>
    [System.Text.Json.Serialization.JsonIgnore]
    public Template? templateInRoom, templateUI;

    public string icon = "";
    public string key = "";
    public string roomId = "";
}

public sealed class LeagueData
{
    public string id = "";
    public string title = "";
    public string icon = "";
    public string iconSmall = "";
}

public sealed class LeaguePrizeData
{
    public int id;
    public string icon = "";
}

public sealed class SSLeaguePrizeData
{
    public int id;
    public string icon = "";
}

/// <summary>What a reward is worth in gems.</summary>
public sealed class ItemValueData
{
    /// <summary>
    /// Null when the record gives no reward, so test it before comparing.
    /// </summary>
    public GiftConfig.GiftBucketReward? item;
    public int gemValue;
}
