/*
 * Sends milestones by name to each registered IEventWay. The two methods for enums turn a member
 * into its name and go through LogSingularEvent, which also takes a text directly. Unlike Send,
 * this path adds nothing of the player's state.
 */
namespace Plumora.Game.Framework;

/// <summary>Milestones after the installation, which tell where good players come from.</summary>
public static partial class GameAnalytics
{
    public enum SingularAppEvent
    {
        Sale = 0,
        Signup = 1,
        TutorialPassed = 2,
        CompleteQuestLevels = 3,
        CompleteQuestDig = 4,
        CompleteQuestOnelife = 5,
        CompleteQuestKaraoke = 6,
        UseMoreMoves = 7,
        LevelFailed = 8,
        ShopVisited = 9,
    }

    /// <summary>
    /// The member's name is sent and not its value: LevelProgress30 has the value 5 and goes out as
    /// "LevelProgress30". Renaming a member therefore changes the event.
    /// </summary>
    public enum SingularProgressEvent
    {
        LevelProgress5 = 0,
        LevelProgress10 = 1,
        LevelProgress15 = 2,
        LevelProgress20 = 3,
        LevelProgress25 = 4,
        LevelProgress30 = 5,
        LevelProgress50 = 6,
        LevelProgress66 = 7,
        LevelProgress100 = 8,
        LevelProgress200 = 9,
        LevelProgress300 = 10,
        LevelProgress400 = 11,
    }

    public static void LogSingularAppEvent(SingularAppEvent milestone) => LogSingularEvent(milestone.ToString());

    public static void LogSingularProgressEvent(SingularProgressEvent milestone) => LogSingularEvent(milestone.ToString());

    public static void LogSingularEvent(string name)
    {
        foreach (var way in Features.Of<IEventWay>())
            way.LogMilestone(name);
    }
}
