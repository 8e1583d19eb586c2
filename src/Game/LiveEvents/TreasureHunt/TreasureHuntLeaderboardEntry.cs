using Plumora.Game.Competitions;

namespace Plumora.Game.LiveEvents;

/// <summary>Somebody who hunts for the same treasure.</summary>
public sealed class TreasureHuntLeaderboardEntry : LeaderboardRow, IComparable
{
    /// <summary>The last place first.</summary>
    public int CompareTo(object? obj)
    {
        if (ReferenceEquals(this, obj))
            return 0;
        return obj switch
        {
            null => throw new ArgumentException("Comparing LeagueEntry against null"),
            TreasureHuntLeaderboardEntry { isMyEntry: true } other when isMyEntry => throw new ArgumentException($"Two my entries: {name} and {other.name}"),
            TreasureHuntLeaderboardEntry other => rank == other.rank ? 1 : other.rank.CompareTo(rank),
            _ => throw new ArgumentException("Comparing LeagueEntry against invalid object"),
        };
    }
}
