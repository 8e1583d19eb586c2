using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>For screens that are opened by themselves: an event runs, and the player has come far enough for it.</summary>
internal static class MadeUpEvents
{
    private const long Minute = 60_000;
    private const long Day = 24 * 60 * Minute;
    private const string Dive = "Dive";

    /// <summary>As the server calls them.</summary>
    public static IEnumerable<string> Names => [.. EventRecords.Kinds.Select(static kind => kind.Type.ToString()), Dive];

    /// <summary>Begins those that the run was asked for.</summary>
    public static void RunAsked()
    {
        foreach (string name in LaunchOptions.GetAll("--events"))
        {
            if (name == Dive)
                HatchlingDiveManager.Instance?.FakeData(30, 2);
            else
                EventRecords.KindOf(Enum.Parse<QuestConfig.MiniEventType>(name))?.MakeUp();
        }
    }

    /// <summary>Does nothing while one of this kind is known; a look takes no notice of the server's. The record's times are set here.</summary>
    public static void Run(MiniEventInfo info)
    {
        if (GameProgress.Instance is { } progress && progress.LastLevelIndex < GameConfig.MiniEventEnabledAtLevel)
            progress.SetLastLevelIndex(GameConfig.MiniEventEnabledAtLevel);
        var player = PlayerState.Current;
        long now = new DateTimeOffset(player.Now()).ToUnixTimeMilliseconds();
        (info.startTime, info.endTime) = (now - Minute, now + Day);
        if (FirstScreen.IsOnlyLook)
            player.Events.MadeUp.TryAdd(info.type, info);
        else if (player.Events.Find(info.type) == null)
            player.Events.Schedule.Add(info);
    }
}
