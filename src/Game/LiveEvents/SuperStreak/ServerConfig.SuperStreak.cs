namespace Plumora.Game.Player;

public sealed partial class ServerConfig
{
    private const int StrengthBuckets = 4;

    public bool HasValidSuperStreakLeagueBucket() => m_data.superStreakLeague?.buckets?.Length == StrengthBuckets;

    public sealed partial class Data
    {
        public SuperStreakLeagueConfig? superStreakLeague;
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
