/*
 * Reports the start of a level and the reaching of one to analytics. The origin and exit screens
 * live in a slot of the current world, not in a static field of this class.
 */
using Plumora.Engine;

namespace Plumora.Game.Framework;

public static partial class GameAnalytics
{
    /// <summary>From where the running level was entered, and where it was left to.</summary>
    public static LevelSummaryState currentLevelSummary => World.Current.Slot<LevelSummaryState>();

    public static void LevelStart(string levelName) => Send("level_start", Values(("level_name", levelName)));

    public static void LogFacebookAchievedLevel(int levelIndex, string levelType) =>
        LogSocialEvent("fb_mobile_level_achieved", 0, Values(("level_index", levelIndex), ("level_type", levelType)));

    public sealed class LevelSummaryState
    {
        public string originScreen = "";
        public string exitScreen = "";
    }
}
