using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public static class ColorPartyAnalytics
{
    extension(GameAnalytics)
    {
        public static void ColorPartyAction(string action, long startTime) =>
            GameAnalytics.Send("color_party_action", GameAnalytics.Values(("cp_id", startTime), ("cp_action", action)));
    }
}
