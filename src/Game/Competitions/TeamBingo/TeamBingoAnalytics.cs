using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public static class TeamBingoAnalytics
{
    extension(GameAnalytics)
    {
        /// <summary>Only milestones have a value.</summary>
        public static void SocialBingoAction(string globalLeagueId, long startTime, string action, int actionValue) =>
            GameAnalytics.Send("social_bingo_action", GameAnalytics.Optional(
                ("sb_action", action), ("sb_action_value", action is "personal_milestone_reached" or "team_milestone_reached" ? actionValue : null),
                ("sb_global_league_id", globalLeagueId), ("start_time", startTime)));
    }
}
