using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Competitions;

/// <summary>A party in full swing, for screens that are opened by themselves.</summary>
internal static class MadeUpParty
{
    private const int Guests = 10;

    public static ColorPartyInfo Standings => new()
    {
        id = "made up",
        myIndex = 3,
        players = [.. Enumerable.Range(0, Guests).Select(static place => new LeaderboardEntry
        {
            nameRandomSeed = 5000 + place * 77, imageRandomSeed = 900 + place * 13, rank = place + 1, score = 640 - place * 55, hasPremiumBattlePass = place == 1,
        })],
        prizeTiers = [Tier(1, ItemTypes.HardCoin, 25), Tier(2, ItemTypes.HardCoin, 10), Tier(4, ItemTypes.BirdCoin, 75), new LeaderboardPrizeEntry { rank = 6 }],
    };

    public static void Run() => MadeUpEvents.Run(new MiniEventInfo { type = QuestConfig.MiniEventType.ColorParty, CP_pointPerBird = 5 });

    private static LeaderboardPrizeEntry Tier(int rank, ItemTypes type, int count) => new() { rank = rank, prizes = [new LeaderboardPrize { type = type, count = count }] };
}
