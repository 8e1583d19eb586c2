using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>What happens when the player comes home: what was earned is shown, then whatever waits, one after another.</summary>
public sealed partial class IslandEntryEvents : Component
{
    private const int LevelsBeforeSchedule = 3;
    private const float LongestArrival = 5;

    private Routine? m_sequence;

    /// <summary>The player has tapped during the arrival, which hurries up.</summary>
    public static bool FastForwardTapped
    {
        get => World.Current.Slot<Hurry>().IsTapped;
        set => World.Current.Slot<Hurry>().IsTapped = value;
    }

    public static bool HasCameFromWonLevel => GameManager.Instance is { HasCameFromLevel: true, LastLevelResult: GameManager.LevelResult.Win };

    /// <summary>Other roads leave the saga where it was.</summary>
    public static bool HasSagaMovedOn => HasCameFromWonLevel && GameManager.Instance is { LastGamePlayMode: GamePlayMode.Saga };

    /// <summary>Something still comes by itself.</summary>
    public bool IsArriving => m_sequence is { IsRunning: true };

    /// <summary>Starts the sequence; one that still runs ends, with whatever it was about to show.</summary>
    public void OnEnteringRoom()
    {
        Cancel();
        m_sequence = StartRoutine(RunEvents());
    }

    public void Cancel() => m_sequence?.Stop();

    public IEnumerator RunEvents()
    {
        var menus = IslandMenus.Instance!;
        var game = GameManager.Instance!;
        var popups = PopupManager.Instance!;
        FastForwardTapped = false;
        popups.StatusBar.UpdateWithoutAnimation(forceUpdate: true);
        while (menus.Transitioning)
            yield return null;
        if (popups.IsAnyPopupOpen || popups.IsAnyPopupOpening)
        {
            menus.ShowProgress();
            yield break;
        }

        int lastLevel = GameProgress.Instance!.LastLevelIndex;
        if (game.NeedDownloadContentForLevelIndex(lastLevel, game.CurrentRoomData.IsSeasonal ? -1 : game.RoomIndex))
        {
            game.GoToDownloadContentScene(null);
            yield break;
        }

        using (new InputHold())
        {
            yield return CoRunPlayButtonEvents(menus.PlayButton);
            menus.ShowProgress();
            menus.FeatureButtons.Arrive();
        }

        // The league's first board needs the island to itself. All later feathers fly beside what the other buttons have been brought.
        var feathers = IsNeedOpenPopupLeague ? null : StartRoutine(CoRunLeagueEvents(menus.FeatureButtons.Find<LeagueButton>()));
        HatchlingFlows.Instance?.GoOnWithInvitation();
        if (lastLevel < LevelsBeforeSchedule)
            yield break;
        while (HatchlingFlows.IsSomebodyMovingIn)
            yield return null;
        // A popup would hide what flies to the buttons.
        for (float waited = 0; waited < LongestArrival && menus.FeatureButtons.IsArriving; waited += World.Time.Delta)
            yield return null;
        yield return feathers;
        Log.Info("Starting popup scheduler.");
        var scheduler = popups.PopupScheduler;
        scheduler.Reset();
        yield return scheduler.InvokeSchedule();
        Log.Info("Scheduler cut short by limit: " + scheduler.IsOngoing);
        if (!GameProgress.LocalNotificationsRegistered)
            NotificationManager.Instance?.EnableLocalNotifications();
        yield return null;
    }

    /// <summary>After a win in the newest room, the play button arrives with the next level's number.</summary>
    public static IEnumerator CoRunPlayButtonEvents(PlayNextLevelButton button)
    {
        var game = GameManager.Instance!;
        if (IslandMenus.Instance is not { Navigation.Object.IsActive: true } || game.Road.IsIslandStatic || !HasSagaMovedOn
            || game.RoomIndex != game.CalculateLastUnlockedRoomIndexFromLevel(GameProgress.Instance!.LastLevelIndex - 1))
        {
            yield break;
        }

        using (new InputHold())
            yield return button.CoPlayEntryEvent();
    }

    protected override void OnCreate()
    {
        EventManager.ConnectFor(this, Events.ClickAnywhereOnScreen, static () => FastForwardTapped = true);
        // Whoever presses play early would find a gift lying on the board.
        EventManager.ConnectFor(this, Events.StartingLevel, Cancel);
    }

    protected override void OnDestroyed()
    {
        FastForwardTapped = false;
        InputHold.ReleaseAll();
    }

    private sealed class Hurry
    {
        public bool IsTapped;
    }
}
