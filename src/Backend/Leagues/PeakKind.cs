using Plumora.Backend.Boards;
using Plumora.Backend.Players;
using Plumora.Backend.Rivals;
using Plumora.Backend.Web;
using Plumora.Game.Player;

namespace Plumora.Backend.Leagues;

/// <summary>The board of those who have won all levels of the saga: each level of the peak is a point.</summary>
internal sealed class PeakKind : BoardKind
{
    public override string Name => "peak";

    public override TimeSpan Filling => TimeSpan.FromHours(2);

    public override int GetSize(ServerSettings settings, int league) => Find(settings).limit;

    public override int Count(IEnumerable<PlayedLevel> levels, Draws chance) => levels.Count(static level => level.IsWon);

    public override ServerConfig.LeaderboardTierConfig[] GetPrizes(ServerSettings settings, int league) => Find(settings).prizeTiers ?? [];

    public override bool IsOpen(Visit visit, string id) => PeakHost.Find(visit)?.id == id;

    private ServerConfig.LeaderboardConfig Find(ServerSettings settings) =>
        Array.Find(settings.Leagues.leaderboards ?? [], board => board.id == Name) ?? new ServerConfig.LeaderboardConfig();
}
