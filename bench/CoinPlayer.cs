using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Bench;

/// <summary>Wins every level, opens a chest now and then, and always buys what costs the fewest sewing tokens.</summary>
internal sealed class CoinPlayer(int seed)
{
    /// <summary>Free ones, and those that levels, missions and events bring; with each comes another gift.</summary>
    private const int LevelsPerChest = 4;

    private static readonly HatchlingCatalogue s_catalogue = HatchlingCatalogue.Read(BuiltInConfig.Current);
    private static readonly GiftConfig.GiftBucket s_chest = Find("basic"), s_gift = Find("fallback_Levels");

    private readonly Random m_chance = new(seed);
    private readonly Dictionary<OutfitInfo, int> m_outfits = [];
    private readonly List<(OutfitInfo Outfit, GameConfig.RoomConfig Room)> m_known = [];

    public int Coins { get; private set; } = GameConfig.InitialBirdCoins;
    public int Tokens { get; private set; }
    public int LastWin { get; private set; }
    public int Improvements { get; private set; }
    public int WaitsForCoins { get; private set; }
    public int WaitsForTokens { get; private set; }
    public int OutfitsCount => m_outfits.Count;

    public void Win(int level)
    {
        LastWin = GameConfig.CalculateLevelWinCoins(m_chance.Next(0, 9), m_chance.Next(1, 6))
            + m_outfits.Sum(static outfit => outfit.Key.GetCoinBonus() + outfit.Value);
        Coins += LastWin;
        foreach (var room in GameConfig.RoomConfigs!)
        {
            foreach (var newcomer in room.roomHatchlings!.Where(hatchling => hatchling.unlockLevel == level))
                Welcome(newcomer, room);
        }

        if (level % LevelsPerChest == 0)
        {
            Open(s_chest);
            Open(s_gift);
        }

        Spend();
    }

    private void Welcome(GameConfig.RoomHatchling newcomer, GameConfig.RoomConfig room)
    {
        var outfits = s_catalogue.hatchlings[newcomer.hatchling!].outfits.Where(static outfit => !outfit.isHidden).ToList();
        m_known.AddRange(outfits.Select(outfit => (outfit, room)));
        m_outfits.TryAdd(outfits[0], 1);
        foreach (var item in newcomer.rewardItems ?? [])
            Take(item.type, item.min);
    }

    private static GiftConfig.GiftBucket Find(string id) =>
        Array.Find(GiftConfig.Read(BuiltInConfig.Current).m_data.buckets!, bucket => bucket.id == id)!;

    private void Open(GiftConfig.GiftBucket gift)
    {
        int draws = gift.amounts!.Length - 1;
        for (int i = 0; i < draws; i++)
        {
            int at = m_chance.Next(gift.rewards!.Sum(static reward => reward.weight));
            var reward = Array.Find(gift.rewards!, reward => (at -= reward.weight) < 0)!;
            if (reward.type != ItemTypes.Outfit)
            {
                Take(reward.type, m_chance.Next(reward.min, reward.max + 1));
                continue;
            }

            var fitting = m_known.Where(known => known.Outfit.rarity2 == reward.outfitRarity).ToList();
            if (fitting.Count == 0)
                continue;
            var (outfit, room) = fitting[m_chance.Next(fitting.Count)];
            if (!m_outfits.TryAdd(outfit, 1) && Array.Find(room.duplicateOutfitAmounts ?? [], amount => amount.rarity == outfit.rarity2)?.amount is { } instead)
                Take(instead.type, instead.amount);
        }
    }

    private void Take(ItemTypes type, int count)
    {
        if (type == ItemTypes.BirdCoin)
            Coins += count;
        else if (type == ItemTypes.CraftingToken)
            Tokens += count;
        else if (type == ItemTypes.GachaToken)
            Open(s_chest);
    }

    private void Spend()
    {
        while (m_known.Count > 0 && NextWish() is { } wish)
        {
            bool isShortOfCoins = Coins < wish.Price.Gold, isShortOfTokens = Tokens < wish.Price.Linear;
            WaitsForCoins += isShortOfCoins ? 1 : 0;
            WaitsForTokens += isShortOfTokens ? 1 : 0;
            if (isShortOfCoins || isShortOfTokens)
                return;
            Coins -= wish.Price.Gold;
            Tokens -= wish.Price.Linear;
            if (!m_outfits.TryAdd(wish.Outfit, 1))
            {
                m_outfits[wish.Outfit]++;
                Improvements++;
            }
        }
    }

    private (OutfitInfo Outfit, OutfitPrice Price)? NextWish()
    {
        var wishes = m_known.Select(known => (known.Outfit, Price: PriceOf(known.Outfit, known.Room))).Where(static wish => wish.Price is { Linear: > 0 }).ToList();
        return wishes.Count == 0 ? null : wishes.Select(static wish => (wish.Outfit, wish.Price!.Value)).MinBy(static wish => wish.Value.Linear);
    }

    private OutfitPrice? PriceOf(OutfitInfo outfit, GameConfig.RoomConfig room) => m_outfits.TryGetValue(outfit, out int level)
        ? OutfitPrice.OfLevelUp(HatchlingCatalogue.FindLevelUpPrice(s_catalogue.levelUpPrices, level, outfit.rarity2))
        : OutfitPrice.OfCraft(room, outfit.rarity2);
}
