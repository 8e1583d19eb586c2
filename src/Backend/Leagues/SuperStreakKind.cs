using Plumora.Backend.Boards;
using Plumora.Backend.Players;
using Plumora.Backend.Rivals;
using Plumora.Backend.Web;
using Plumora.Game.Player;

namespace Plumora.Backend.Leagues;

/// <summary>The board of a super streak: whose longest row of won levels is the longest. Its prizes follow the player's league.</summary>
internal sealed class SuperStreakKind : BoardKind
{
    private const int UsualSize = 20;

    public override string Name => "superstreak";

    public override TimeSpan Filling => TimeSpan.FromHours(2);

    public override int GetSize(ServerSettings settings, int league) => settings.Leagues.superStreakLeague?.limit ?? UsualSize;

    public override int Count(IEnumerable<PlayedLevel> levels, Draws chance)
    {
        int longest = 0, row = 0;
        foreach (var level in levels)
            longest = Math.Max(longest, row = level.IsWon ? row + 1 : 0);
        return longest;
    }

    public override ServerConfig.LeaderboardTierConfig[] GetPrizes(ServerSettings settings, int league)
    {
        var config = settings.Leagues.superStreakLeague;
        league = Math.Min(league, config?.maxStrength ?? league);
        int bucket = Array.Find(config?.buckets ?? [], bucket => league >= bucket.minStrength && league <= bucket.maxStrength)?.index ?? 0;
        return Array.Find(config?.rewards ?? [], reward => reward.league == bucket)?.tiers ?? [];
    }

    public override bool IsOpen(Visit visit, string id) => visit.Player.Events.Find(QuestConfig.MiniEventType.SuperStreak)?.leaderboardInfo?.id == id;
}
