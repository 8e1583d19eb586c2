using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>One outfit of a hatchling. Whether the player has it stands in their belongings.</summary>
public sealed partial class OutfitInfo
{
    public string outfitId = "";

    /// <summary>What the hatchling wears over its own look.</summary>
    public List<string> skins = [];

    public int price;
    public int maxShards = 1;
    public bool isExclusive;
    public Rarity2 rarity2;
    public bool isHidden;
    public int level;

    public enum Rarity2
    {
        Common = 0,
        Rare = 1,
        Epic = 2,
        Legendary = 3,
        Any = 4,
    }

    /// <summary>What a new one adds to each won level: for its rarity, and one for its first level.</summary>
    public int GetCoinBonus() => GameConfig.GetCoinsRewardForOutfitRarity(rarity2) + 1;

    /// <summary>Takes remote values. Its look and whether it is shown never change.</summary>
    public void ConfigureFrom(OutfitInfo remote)
    {
        price = remote.price;
        maxShards = remote.maxShards;
        isExclusive = remote.isExclusive;
        rarity2 = remote.rarity2;
        level = remote.level;
    }
}
