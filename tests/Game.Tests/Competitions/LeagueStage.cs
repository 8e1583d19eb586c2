using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>A league that runs, without a server.</summary>
internal static class LeagueStage
{
    extension(GameStage stage)
    {
        public LeagueInfo BeginLeague(string id = "week", bool isReady = false)
        {
            long now = new DateTimeOffset(stage.Progress.ServerUtcNow).ToUnixTimeMilliseconds();
            stage.Progress.SetLastLevelIndex(Math.Max(stage.Progress.LastLevelIndex, GameConfig.LeaguesEnabledAtLevel));
            return PlayerState.Current.League = new LeagueInfo { id = id, startTime = now - 1000, endTime = now + 3_600_000, isLeaderboardReady = isReady };
        }
    }
}
