using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>A slot for birds explains itself; the others fall silent.</summary>
public sealed class BoosterButtonClickedEvent
{
    public Inventory.ItemTypes boosterType;
}
