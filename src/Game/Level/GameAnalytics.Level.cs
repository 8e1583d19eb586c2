using Plumora.Engine;
using Plumora.Game.App;

namespace Plumora.Game.Framework;

public static partial class GameAnalytics
{
    /// <summary>Counts up when lessons change so much that their steps can't be compared any more.</summary>
    private const int TutorialVersion = 5;

    /// <summary>From where the running level was entered, and where it was left to.</summary>
    public static LevelSummaryState currentLevelSummary => World.Current.Slot<LevelSummaryState>();

    public static void LevelStart(string levelName) => Send("level_start", Values(("level_name", levelName)));

    public static void TutorialStep(string step) => Send("tutorial_step_start", Values(
        ("tutorial_step", step), ("tutorial_version", TutorialVersion),
        ("level_number", GameManager.Instance is { LastGamePlayMode: GamePlayMode.Event } ? "event_level" : (GameManager.Instance?.m_currentLevelIndex ?? 0) + 1)));

    public static void LogItemUse(string action, string itemType, string itemId, int amount) =>
        Send("item_use", Values(("action", action), ("actionSub1", itemType), ("actionSub2", itemId), ("amount", amount)));

    public sealed class LevelSummaryState
    {
        public string originScreen = "";
        public string exitScreen = "";
    }
}
