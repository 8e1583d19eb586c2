using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>A coin or gem that lay on the island has reached its counter.</summary>
public sealed class IslandItemCollectedEvent
{
    public Inventory.ItemTypes type;
    public int count;
}
