using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Leads to the hatchlings' album, and counts what waits there.</summary>
public sealed partial class IslandShopButton : Component
{
    public int BadgeCount { get; set; }

    public void UpdateBadge()
    {
    }
}
