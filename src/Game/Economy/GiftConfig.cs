using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.Economy;

/// <summary>What gifts are drawn from.</summary>
public sealed partial class GiftConfig
{
    public enum Duplication
    {
        Random = 0,
        Duplicate = 1,
        New = 2,
    }

    public enum OutfitArea
    {
        Any = 0,
        Saga = 1,
        Seasonal = 2,
    }

    /// <summary>One weighted reward of a gift.</summary>
    public sealed class GiftBucketReward
    {
        public string id = "";
        public int weight;
        public Inventory.ItemTypes type;
        public LevelBoundInventoryItem.LevelBoundItemTypes levelBound;
        public string stringId = "";
        public OutfitInfo.Rarity2 outfitRarity;
        public Duplication duplication;
        public OutfitArea outfitArea;
        public int min;
        public int max;
    }
}
