using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.Framework;

public static partial class GameAnalytics
{
    /// <summary>From where the running level was entered, and where it was left to.</summary>
    public static LevelSummaryState currentLevelSummary => World.Current.Slot<LevelSummaryState>();

    public static void LevelStart(string levelName) => Send("level_start", Values(("level_name", levelName)));

    public static void TutorialStep(string step) => Send("tutorial_step_start", Values(("tutorial_step", step)));

    public static void UsedBooster(string booster, IntVec2 tile) => Send("boost_use", Values(("booster", booster), ("tile", tile)));

    public static void LogItemUse(string action, string itemType, string itemId, int amount) =>
        Send("item_use", Values(("action", action), ("actionSub1", itemType), ("actionSub2", itemId), ("amount", amount)));

    public sealed class LevelSummaryState
    {
        public string originScreen = "";
        public string exitScreen = "";
    }
}
