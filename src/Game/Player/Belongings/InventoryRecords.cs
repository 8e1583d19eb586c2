using System.Text.Json;
using srv;

namespace Plumora.Game.Player;

/// <summary>One line of a reward.</summary>
public class InventoryRewardItem
{
    public Inventory.ItemTypes type;
    public int count;
    public LevelBoundInventoryItem.LevelBoundItemTypes levelBoundType;

    /// <summary>The id of the level gift that this line became.</summary>
    public string? instanceId;

    public LevelBoundInventoryItem.LevelBoundItemTypes GetLevelBoundItemType() =>
        type == Inventory.ItemTypes.LevelBoundInventoryItem ? levelBoundType : LevelBoundInventoryItem.LevelBoundItemTypes.None;
}

/// <summary>Rewards that the server holds until the player claims them.</summary>
public sealed class ItemBundle
{
    public string id = "";
    public BundleSource source;
    public Dictionary<string, JsonElement> sourceData = [];
    public List<GachaGiftItem> items = [];
}

public enum BundleSource
{
    TowerFortune = 0,
    CollectEvent = 1,
    WelcomeBack = 2,
    RankReward = 3,
    DailyReward = 4,
    BattlePass = 5,
    MicroMission = 6,
    SuperStreakLeaderboard = 7,
    SocialBingoLeaderboard = 8,
    GrandPrix = 9,
    ColorParty = 10,
    TreasureHunt = 11,
}

/// <summary>What a finished level earned for a running competition.</summary>
public class EventScore
{
    public string? eventId;
    public int score;
}

/// <summary>An item's count changed; the item is the inventory's own.</summary>
public sealed class InventoryItemCountChangedEvent
{
    public required InventoryItemBase item;
    public int delta;

    /// <summary>Counters take the new value at once.</summary>
    public bool showImmediate;
}
