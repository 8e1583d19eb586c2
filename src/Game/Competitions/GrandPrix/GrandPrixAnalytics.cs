using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public static class GrandPrixAnalytics
{
    private const string Finished = "grand_prix_finished";

    extension(GameAnalytics)
    {
        /// <summary>Points or the rank first; when it is over, also when it began and ended.</summary>
        public static void SocialMicroMissionAction(string action, int actionValue1, long actionValue2, long actionValue3, long startTime) =>
            GameAnalytics.Send("social_micro_event_action", GameAnalytics.Optional(
                ("sme_action", action), ("sme_action_value1", action is Finished or "grand_prix_point_earned" ? actionValue1 : null),
                ("sme_action_value2", action == Finished ? actionValue2 : null), ("sme_action_value3", action == Finished ? actionValue3 : null),
                ("me_start_time", startTime)));
    }
}
