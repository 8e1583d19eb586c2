using Plumora.Game.App;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Level;

public static partial class LevelAnalytics
{
    /// <summary>The events that an attempt was played in, and what it has brought for them.</summary>
    private static IEnumerable<(string Name, object Value)> EventsOf(GameManager game)
    {
        var events = MiniEventManager.Instance;
        yield return ("tokens_collected", game.CollectedToken);
        yield return ("bingo_tokens_collected", game.CollectedBingoToken);
        yield return ("bingo_active", events is { IsBingoRunning: true });

        var streak = events?.StreakLogic;
        yield return ("streak_type", streak switch { null => 1, { IsGenerousStreak: true } => 3, _ => 2 });
        yield return ("streak_count", streak?.CurrentStreak + 1 ?? 0);
        yield return ("level_startscreen", -1);
        if (events?.SuperStreakLogic is { } superStreak)
        {
            yield return ("super_streak_count", superStreak.CurrentStreak);
            yield return ("milestones_completed", superStreak.GetCurrentMileStone(superStreak.CurrentHighestStreak));
            if (superStreak is { IsSocial: true, LeaderboardInfo: { } board })
            {
                yield return ("superstreak_strength_current", board.strength);
                yield return ("superstreak_rank_current", board.rank);
            }
        }

        yield return ("hasBonusFirstTryRunning", events is { IsFirstTryRewardRunning: true });
        if (events?.MicroMissionLogic is { Info.currentMission: { } mission } missions)
        {
            yield return ("micro_mission_current", mission.index + 1);
            yield return ("micro_mission_boost", missions.HasBoostFactor ? missions.GetBoostFactor() : 0);
        }

        if (game.LastGamePlayMode == GamePlayMode.Raid && events?.RaidLogic != null)
            yield return ("raid_token_collected", game.CollectedRaidToken);
    }
}
