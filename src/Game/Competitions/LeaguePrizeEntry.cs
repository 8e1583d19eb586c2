using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>The prizes of one place of a leaderboard.</summary>
public sealed partial class LeaguePrizeEntry
{
    public sealed class LeaguePrize
    {
        public Inventory.ItemTypes type;
        public string? stringId;
        public int count;
    }
}
