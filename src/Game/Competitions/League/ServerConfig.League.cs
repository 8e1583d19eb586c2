namespace Plumora.Game.Player;

public sealed partial class ServerConfig
{
    private const int None = -1;

    /// <summary>What is wrong with a league, or nothing.</summary>
    public static string? ValidateLeauge(LeagueConfig config)
    {
        var leagues = config.prizeTiers ?? [];
        int last = leagues.Length - 1;
        foreach (var league in leagues)
        {
            if (!HasSoundBounds(league, config.limit, last))
                return "promoted or demoted ranks misfconfigured";
            if (FindRankFault(league, config.limit) is { } fault)
                return fault;
        }

        if (leagues.DistinctBy(league => league.league).Count() != leagues.Length)
            return "leagues have duplicate ids";
        if (Array.Exists(leagues, league => league.league == 0 && league.demotedHighestRank >= 0))
            return "demote rank in first league is wrong";
        if (Array.Exists(leagues, league => league.league == last && league.promotedLowestRank >= 0))
            return "promote rank is last league is wrong";
        foreach (var league in leagues)
        {
            if (league.tiers is not { Length: > 0 } tiers)
                return "no tiers for league " + league.league;
            if (Array.Find(tiers, tier => tier.prizes is not { Length: > 0 }) is { } empty)
                return $"no gifts for league {league.league} for tier {empty.rank}";
        }

        return null;
    }

    /// <summary>Nobody rises from the last league or falls from the first, so one of the bounds may be missing there.</summary>
    private static bool HasSoundBounds(LeagueReward league, int limit, int last)
    {
        if (league.promotedLowestRank == None || (league.demotedHighestRank == None && (league.league == 0 || league.league == last)))
            return true;
        return league.promotedLowestRank >= 1 && league.promotedLowestRank < league.demotedHighestRank && league.demotedHighestRank <= limit;
    }

    private static string? FindRankFault(LeagueReward league, int limit)
    {
        int previous = 0;
        foreach (var tier in league.tiers ?? [])
        {
            if (tier.rank < 1 || tier.rank > limit)
                return $"invalid rank in league {league.league}, rank {tier.rank}";
            if (tier.rank <= previous)
                return $"prize ranks are not in correct order, league {league.league}, ranks {previous} -> {tier.rank}";
            if (Array.Exists(tier.prizes ?? [], prize => prize.count < 1))
                return $"prize's count is less or equal to zero, league {league.league}, tier rank {tier.rank}";
            previous = tier.rank;
        }

        return null;
    }

    public sealed partial class Data
    {
        public LeagueConfig? seasonLeague, offSeasonLeague;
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
}
