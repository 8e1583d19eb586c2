using Plumora.Engine;

namespace Plumora.Game.Framework;

public static partial class GameAnalytics
{
    /// <summary>From where the running level was entered, and where it was left to.</summary>
    public static LevelSummaryState currentLevelSummary => World.Current.Slot<LevelSummaryState>();

    public static void LevelStart(string levelName) => Send("level_start", Values(("level_name", levelName)));

    public static void LogItemUse(string action, string itemType, string itemId, int amount) =>
        Send("item_use", Optional(("amount_item", amount), ("action", action), ("action_sub1", itemType), ("action_sub2", itemId)));

    public sealed class LevelSummaryState
    {
        public string originScreen = "";
        public string exitScreen = "";
    }
}
