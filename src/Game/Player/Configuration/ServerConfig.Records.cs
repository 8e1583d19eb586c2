using Plumora.Game.Competitions;

namespace Plumora.Game.Player;

public sealed partial class ServerConfig
{
    public sealed partial class Data
    {
        public LeaderboardConfig[]? leaderboards;
    }

    public sealed class LeaderboardConfig
    {
        public string? id;
        public int limit = 50;
        public LeaderboardTierConfig[]? prizeTiers;
    }

    public sealed class LeaderboardTierConfig
    {
        public int rank;
        public LeaguePrizeEntry.LeaguePrize[]? prizes;
    }
}
