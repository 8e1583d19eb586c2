using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>Pause, another try, and the ways out of a level.</summary>
public sealed partial class LevelManager
{
    public void OpenPausePopup()
    {
        if (PopupManager.Instance?.GetPopup<PopupLevelPaused>() is not { } popup)
            return;
        World.Time.TimeScale = 0;
        popup.Open(Continue, QuitFromPausePopup);
    }

    public void Continue()
    {
        LetTimeRun();
        EventManager.SendSimpleEvent(Events.ShowPauseButton);
    }

    /// <summary>Costs nothing before the first move.</summary>
    public void QuitFromPausePopup()
    {
        if ((TurnCounter > 0 || m_isCountedAsStarted) && Game.Road.IsBooked && PopupManager.Instance?.GetPopup<PopupOutOfTurns>() is { } popup)
        {
            popup.Open(null, null, null, GiveUpFromPause, Continue);
            return;
        }

        Game.SetLeagueScore(0);
        Game.HandleLevelQuit();
    }

    /// <summary>The failure is booked already. Without a reason the player is asked for another try.</summary>
    public void HandleLevelFailed(string? reason)
    {
        OfferConfig.UpdateTriggerPoint(OfferConfig.TriggerPoint.LevelsFailed);
        LetTimeRun();
        if (reason != null)
        {
            if (PopupManager.Instance?.GetPopup<PopupOutOfTurns>() is { } popup)
                popup.Open(null, null, null, LeaveWithoutFeathers, null, reason);
            else
                LeaveWithoutFeathers();
            return;
        }

        Game.SetLeagueScore(0);
        if (!Game.Road.LeaveAfterLoss())
            RestartLevelWithLivesCheck("failed_retry");
    }

    public void RestartLevelWithLivesCheck(string entryPoint) => OpenPopupLevelInfoToRestart(entryPoint);

    /// <summary>The popup looks after lives and boosters.</summary>
    public void OpenPopupLevelInfoToRestart(string entryPoint)
    {
        if (PopupManager.Instance?.GetPopup<PopupLevelInfo>() is { } popup)
            popup.Open(Restart, Leave);
        else
            Restart();

        void Restart()
        {
            GameAnalytics.currentLevelSummary.originScreen = entryPoint;
            RestartLevel();
        }

        void Leave()
        {
            PopupScheduler.ShowCrossPromoOnNextMetaOpen = true;
            GoToIsland();
        }
    }

    /// <summary>Another attempt at the same level, in the same scene.</summary>
    public void RestartLevel() => StartAgain(Inventory.Instance?.GetLevelGift(), isStreakForced: false);

    /// <summary>For testers: everything that can help, at no cost.</summary>
    public void DebugRestartLevelWithAllBoosters()
    {
        if (!BuildConfig.IsCheatsEnabled)
            return;
        Game.IsPyrraAndVexelActivated = Game.IsThudraActivated = Game.IsPyrraVexelThudraActivated = true;
        StartAgain(new LevelBoundInventoryItem(nameof(LevelBoundInventoryItem.LevelBoundItemTypes.BoosterAll), 1, "debug", Game.m_currentLevelIndex), isStreakForced: true);
    }

    public void GoToIsland() => Game.Road.Leave(isQuit: false);

    public void GotoMapAfterLevelFailed() => GoToIsland();

    public void GotoMapAfterLevelComplete()
    {
        if (Game.NeedDownloadContentForLevelIndex(Game.m_currentLevelIndex + 1))
        {
            Log.Info("LevelManager.GotoMapAfterLevelComplete() NeedDownloadContentForLevelIndex fired");
            ContentDownloadingUI.ShowDownloadRequiredDialog();
            return;
        }

        Log.Info("LevelManager.GotoMapAfterLevelComplete() no need to download assets");
        GoToIsland();
    }

    public void GotoNextLevelAfterLevelComplete()
    {
        Game.PrepareLevelToStart(true);
        GameAnalytics.currentLevelSummary.originScreen = "completed";
        if (GameProgress.Instance?.LastLevelIndex == 1 || PopupManager.Instance?.GetPopup<PopupLevelInfo>() is not { } popup)
            StartNextLevelAtOnce();
        else
            popup.Open(null, GoToIsland);
    }

    /// <summary>A newcomer's second level follows the first without a question.</summary>
    public static void StartNextLevelAtOnce()
    {
        if (PopupManager.Instance is not { } popups)
        {
            Game.StartLevel(false);
            return;
        }

        var touches = new InputHold();
        EventManager.SendSimpleEvent(Events.StartingLevel);
        popups.Transition.FadeOut(() =>
        {
            popups.SetStatusBarOnScreen(false);
            Game.StartLevel(false);
            touches.Dispose();
        });
    }

    private void StartAgain(LevelBoundInventoryItem? gift, bool isStreakForced)
    {
        // Streaks go on from it.
        Game.BookNotedWin();
        Game.SetStreakForLevel(isStreakForced);
        Game.BeginReplay();
        AudioWrapper.Instance.PlayMusic("mus_ingame");
        m_winningSequence.Reset();
        PreventTokenClaimAnimations();
        ResetAnalytics();
        LetTimeRun();
        if (!BeginAttempt(gift))
            return;
        m_fsm.Start(m_startState, Object);
        EventManager.SendSimpleEvent(Events.LevelRestarted);
        EventManager.SendSimpleEvent(Events.TurnStarted);
        // It comes back once the goals have been shown.
        EventManager.SendSimpleEvent(Events.HidePauseButton);
    }

    private void GiveUpFromPause()
    {
        GameAnalytics.currentLevelSummary.exitScreen = "pause_map";
        GiveUp();
    }

    private void LeaveWithoutFeathers()
    {
        Game.SetLeagueScore(0);
        GoToIsland();
    }

    private void LetTimeRun() => World.Time.TimeScale = Game.DefaultTimeScale;
}
