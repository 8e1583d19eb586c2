using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>What the places of a leaderboard get from one of them on, until the next entry begins.</summary>
public sealed class LeaguePrizeEntry
{
    public int rank;
    public int range = 1;
    public int tier;
    public string title = "";
    public List<LeaguePrize>? prizes = [];

    public int numberOfPrices => prizes?.Count ?? 0;

    /// <summary>
    /// The entry whose places this one is among. Whoever stands before the first or behind the last has the last; without entries it is -1.
    /// </summary>
    public static int FindTier<T>(int place, IReadOnlyList<T> tiers, Func<T, int> firstPlaceOf)
    {
        for (int i = 0; i < tiers.Count - 1; i++)
        {
            if (firstPlaceOf(tiers[i]) <= place && place < firstPlaceOf(tiers[i + 1]))
                return i;
        }

        return tiers.Count - 1;
    }

    public static LeaguePrizeEntry Read(LeaderboardPrizeEntry told) => new()
    {
        rank = told.rank,
        prizes = [.. told.prizes.Select(static prize => new LeaguePrize { type = prize.type, stringId = prize.stringId, count = prize.count })],
    };

    /// <summary>As screens show them.</summary>
    public GachaGiftItem[] ToGifts() => [.. (prizes ?? []).Select(static prize => new GachaGiftItem { type = prize.type, stringId = prize.stringId ?? "", count = prize.count })];

    public Inventory.ItemTypes GetPriceType(int index) => Find(index)?.type ?? Inventory.ItemTypes.Unknown;

    public string GetPriceStringId(int index) => Find(index)?.stringId ?? "";

    public int GetPriceCount(int index) => Find(index)?.count ?? 0;

    private LeaguePrize? Find(int index) => index >= 0 && index < numberOfPrices ? prizes![index] : null;

    public sealed class LeaguePrize
    {
        public Inventory.ItemTypes type;
        public string? stringId;
        public int count;
    }
}
