using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// The events that run for a while. Without the game's server those go on that it told of last. Each event's folder adds its logic and
/// its query under names here.
/// </summary>
public sealed partial class MiniEventManager : SceneSingleton<MiniEventManager, SingletonPolicyDontDestroy>
{
    public enum MiniEventStatus
    {
        Unknown = 0,
        LockedByLevel = 1,
        ComingSoon = 2,
        ReadyToActivate = 3,
        Active = 4,
    }

    private const int MinutesForTesters = 240;
    private const int TriesForTesters = 4;

    private static EventRecords Events => PlayerState.Current.Events;

    private static bool IsPlayerFarEnough => GameProgress.Instance?.LastLevelIndex >= GameConfig.MiniEventEnabledAtLevel;

    /// <summary>By the clock alone, also for players who haven't come far enough.</summary>
    public bool IsMiniEventTypeRunning(QuestConfig.MiniEventType type) => Events.IsOpen(type);

    public MiniEventStatus GetMiniEventTypeStatus(QuestConfig.MiniEventType type)
    {
        if (Events.Find(type) is not { } info)
            return MiniEventStatus.Unknown;
        if (!IsPlayerFarEnough)
            return MiniEventStatus.LockedByLevel;
        if (IsMiniEventTypeRunning(type))
            return IsEventTypeActive(type) ? MiniEventStatus.Active : MiniEventStatus.ReadyToActivate;
        return TimeOf(info.startTime) > GameProgress.Instance!.ServerUtcNow ? MiniEventStatus.ComingSoon : MiniEventStatus.Unknown;
    }

    /// <summary>Whether the player has begun it.</summary>
    public bool IsEventTypeActive(QuestConfig.MiniEventType type) => Events.Logic(type) is { IsActive: true };

    /// <summary>Its button waits on the island.</summary>
    public static bool IsToBeSeen(QuestConfig.MiniEventType type) =>
        Instance?.GetMiniEventTypeStatus(type) is MiniEventStatus.ReadyToActivate or MiniEventStatus.Active;

    public bool IsEventTypeReady(QuestConfig.MiniEventType type) => true;

    public DateTime GetMiniEventTypeStartTime(QuestConfig.MiniEventType type) => TimeOf(Events.Find(type)?.startTime ?? 0);

    public DateTime GetMiniEventTypeEndTime(QuestConfig.MiniEventType type) =>
        TimeOf(Events.Find(type) is { } info ? EventRecords.KindOf(type)?.GetEndTime(info) ?? info.endTime : 0);

    /// <summary>A tester's run can begin with events, whatever the calendar says.</summary>
    protected override void OnFirstRun()
    {
        if (BuildConfig.IsCheatsEnabled && !FirstScreen.IsOnlyLook && LaunchOptions.GetAll("--events") is { Length: > 0 } names)
            StartRoutine(SwitchOn(string.Join(',', names)));
    }

    /// <summary>A player who registers at this very start gets another id meanwhile, so only refusals count as tries; the log says why.</summary>
    private static IEnumerator SwitchOn(string names)
    {
        bool isDone = false;
        int refusals = 0;
        while (!isDone && refusals < TriesForTesters)
        {
            while (Hatch.Services is not { IsLoggedIn: true, IsLoginInProgress: false } || GameClient.Instance == null)
                yield return null;
            GameClient.Instance.DebugSwitchEvents(names, "on", MinutesForTesters, (error, _) =>
            {
                isDone = error == GameRequestError.NoError;
                refusals += error == GameRequestError.HttpError ? 1 : 0;
            });
            yield return Wait.RealSeconds(2);
        }
    }

    /// <summary>The rules of an event that runs, for a player who has come far enough. Others may still have those of one that is over.</summary>
    public static T? Running<T>() where T : EventLogic, new() => Instance != null && Logic<T>() is { } logic && IsEventRunning(logic.Type) ? logic : null;

    private static bool IsEventRunning(QuestConfig.MiniEventType type) => IsPlayerFarEnough && Events.IsOpen(type);

    private static T? Logic<T>() where T : EventLogic, new() => Events.Logic<T>();

    private static DateTime TimeOf(long milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds);
}
