using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Economy;

/// <summary>For looking at popups that otherwise wait for the server's gifts.</summary>
internal static class MadeUpGifts
{
    private static readonly (Inventory.ItemTypes Type, int Count)[] s_prizes =
    [
        (Inventory.ItemTypes.BirdCoin, 1000), (Inventory.ItemTypes.HardCoin, 5), (Inventory.ItemTypes.BoosterHammer, 2), (Inventory.ItemTypes.CraftingToken, 20),
        (Inventory.ItemTypes.PreGameBoosterThudra, 1), (Inventory.ItemTypes.BoosterHulvar, 1), (Inventory.ItemTypes.GachaToken, 1),
        (Inventory.ItemTypes.HardCoin, 10), (Inventory.ItemTypes.CraftingToken, 50),
    ];

    public static ItemBundle Wrap(BundleSource source, params (Inventory.ItemTypes Type, int Count)[] gifts) => new()
    {
        id = "debug", source = source, items = [.. gifts.Select(static gift => new GachaGiftItem { type = gift.Type, count = gift.Count })],
    };

    /// <summary>One gift for six days, three for the last.</summary>
    public static DailyRewardData Week(int today) => new()
    {
        lastRewardIndex = today,
        days = [.. Enumerable.Range(0, 7).Select(static day => new srv.DailyRewardDay
        {
            rewards = [.. s_prizes.Skip(day).Take(day == 6 ? 3 : 1).Select(static prize => new DailyRewardPrizeData { type = prize.Type, min = prize.Count })],
        })],
    };
}
