using Plumora.Game.Competitions;

namespace Plumora.Game.Player;

public sealed partial class ServerConfig
{
    public sealed class Data
    {
        public LeaderboardConfig[]? leaderboards;
        public LeagueConfig? seasonLeague, offSeasonLeague;
        public SuperStreakLeagueConfig? superStreakLeague;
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

    public sealed class LeagueConfig
    {
        public int limit;
        public LeagueReward[]? prizeTiers;
    }

    public sealed class LeagueReward
    {
        public int league;
        public int promotedLowestRank = 5;
        public int demotedHighestRank = 10;
        public LeaderboardTierConfig[]? tiers;
    }

    public sealed class SuperStreakLeagueConfig
    {
        public int limit, increaseStrengthRank, decreaseStrengthRank, maxStrength;
        public SuperStreakLeagueBucket[]? buckets;
        public LeagueReward[]? rewards;
    }

    public sealed class SuperStreakLeagueBucket
    {
        public int index, minStrength, maxStrength;
    }
}
