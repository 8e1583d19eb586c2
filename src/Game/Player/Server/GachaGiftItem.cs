using Plumora.Game.Player;

namespace srv;

/// <summary>One granted reward.</summary>
public class GachaGiftItem : IComparable
{
    public string giftItemId = "";
    public Inventory.ItemTypes type;
    public LevelBoundInventoryItem.LevelBoundItemTypes levelBoundType;
    public string stringId = "";
    public int count;
    public GachaGiftItem? replacedItem;
    public ReplacementReason replacementReason;

    public enum ReplacementReason
    {
        DuplicateOutfit = 0,
        NoNewOutfits = 1,
    }

    /// <summary>Sorting gifts orders them by their item type.</summary>
    public int CompareTo(object? other) => other switch
    {
        null => 1,
        GachaGiftItem gift => type.CompareTo(gift.type),
        _ => throw new ArgumentException("Object is not a GachaGiftItem"),
    };

    /// <summary>The reason of a replacement stays with the original.</summary>
    public GachaGiftItem Clone() => new()
    {
        giftItemId = giftItemId,
        type = type,
        levelBoundType = levelBoundType,
        stringId = stringId,
        count = count,
        replacedItem = replacedItem,
    };
}
