using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

public static class TreasureHuntAnalytics
{
    extension(GameAnalytics)
    {
        public static void TreasureHuntAction(string action, long startTime, string value) =>
            GameAnalytics.Send("treasure_hunt_action", GameAnalytics.Values(("th_id", startTime), ("th_action", action), ("th_value", value)));
    }
}
