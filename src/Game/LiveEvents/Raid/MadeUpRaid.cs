using Plumora.Game.Economy;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.LiveEvents;

/// <summary>What the raid's screens show when they are opened by themselves: in the middle of the second camp, with something in the shop sold out.</summary>
internal static class MadeUpRaid
{
    private const int Levels = 48;
    private const int LevelsOfCamp = 16;
    private const long Hour = 3_600_000;

    private static readonly string[] s_own = ["c_raid_landing", "c_raid_camp", "c_raid_kitchen", "c_raid_stores", "c_raid_bridge"];
    private static readonly string[] s_bosses = ["c_raid_watchtower_vacuumpig", "c_raid_tunnels_grandhog", "c_raid_throne_grandhog"];

    private static long Now => new DateTimeOffset(PlayerState.Current.Now()).ToUnixTimeMilliseconds();

    public static void Schedule() => MadeUpEvents.Run(new MiniEventInfo
    {
        type = QuestConfig.MiniEventType.RaidEvent,
        raidTokenWeight = 5,
        raidTokenPerGems = 5,
        raidTokenInventory = 96,
        raidLevelIndex = 21,
        raidLevelPools = [.. Enumerable.Range(1, Levels).Select(static level => level % LevelsOfCamp == 0 ? s_bosses[level / LevelsOfCamp - 1] : s_own[level % s_own.Length])],
        raidRepeatLevelPools = [.. s_own, .. s_bosses],
        raidOffers = [.. new[] { "raid_daily", "raid_weekly", "raid_unlimited" }.Select(static (id, index) => new RaidOfferResponse { offerID = id, endTime = Now + (index == 0 ? 5 : 23) * Hour })],
        raidShopItems =
        [
            Item(15, 3, 1, ItemTypes.UnlimitedLives, 15), Item(20, 3, 3, ItemTypes.BoosterHammer, 1), Item(10, 10, 0, ItemTypes.CraftingToken, 50),
            Chest(40, 5, RaidShopItemChestType.Rare, "TID_RAID_CHEST_RARE", 2, 10, 60, 28), Chest(80, 3, RaidShopItemChestType.Epic, "TID_RAID_CHEST_EPIC", 10, 40, 30, 20),
            Chest(150, 1, RaidShopItemChestType.Legendary, "TID_RAID_CHEST_LEGENDARY", 50, 50, 0, 0),
        ],
    });

    public static RaidShopItemResponse Chest(int price, int stock, RaidShopItemChestType type, string name, int legendary, int epic, int rare, int other) => new()
    {
        bucketID = name, name = name, type = type, price = price, stock = stock,
        bucketRewards =
        [
            Outfit(OutfitInfo.Rarity2.Legendary, legendary), Outfit(OutfitInfo.Rarity2.Epic, epic), Outfit(OutfitInfo.Rarity2.Rare, rare),
            new GiftConfig.GiftBucketReward { type = ItemTypes.CraftingToken, min = 100, max = 100, weight = other },
        ],
    };

    private static RaidShopItemResponse Item(int price, int stock, int purchased, ItemTypes type, int count) =>
        new() { price = price, stock = stock, purchased = purchased, reward = [new GiftConfig.GiftBucketReward { type = type, min = count, max = count }] };

    private static GiftConfig.GiftBucketReward Outfit(OutfitInfo.Rarity2 rarity, int weight) => new() { type = ItemTypes.Outfit, outfitRarity = rarity, weight = weight, min = 1, max = 1 };
}
