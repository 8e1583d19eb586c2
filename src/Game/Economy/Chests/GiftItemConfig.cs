using Plumora.Game.Player;

namespace Plumora.Game.Economy;

/// <summary>The reward that testers want the next chest to hold.</summary>
public sealed class GiftItemConfig
{
    public string giftItemId = "";
    public int weight;
    public Inventory.ItemTypes type;
    public LevelBoundInventoryItem.LevelBoundItemTypes levelBoundType;
    public string stringId = "";
    public int min;
    public int max;
}
