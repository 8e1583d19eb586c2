using Plumora.Game.Player;
using srv;
using FloorType = Plumora.Game.Player.QuestConfig.TowerFloorType;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.LiveEvents;

/// <summary>A dream half way up, for a screen that is opened by itself.</summary>
internal static class MadeUpDream
{
    private const int Floors = 10;

    public static MiniEventInfo Make(DateTime now) => new()
    {
        type = QuestConfig.MiniEventType.Tower,
        entryCost = 25,
        nextFreeEntry = new DateTimeOffset(now).ToUnixTimeMilliseconds() + 40_000_000,
        floors = [.. Enumerable.Range(0, Floors).Select(static floor => new DreamFloor
        {
            floorType = floor == Floors - 1 ? FloorType.SuperJackpot : floor == 4 ? FloorType.Jackpot : FloorType.Normal, choiceCount = 4,
        })],
        currentSession = new DreamSession
        {
            id = "made up",
            outcome = 3,
            adsTotal = 1,
            outcomes = [.. Enumerable.Range(0, Floors).Select(static floor => new DreamOutcome { floor = floor, mainReward = Gift(ItemTypes.BirdCoin, 500), otherOptions = [Gift(ItemTypes.BoosterHammer, 1), Gift(ItemTypes.GachaToken, 1)] })],
            rewards = [Gift(ItemTypes.BirdCoin, 1200), Gift(ItemTypes.BoosterHammer, 1), Gift(ItemTypes.CraftingToken, 20)],
        },
    };

    private static GachaGiftItem Gift(ItemTypes type, int count) => new() { type = type, count = count };
}
