using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Whose turn it is: the player's, the rules' and their playback, or the end's.</summary>
public sealed partial class LevelManager
{
    private const int MovesToGoOn = 5;

    public void TurnStarted() => EventManager.SendSimpleEvent(Events.TurnStarted);

    public void TurnEnded() => EventManager.SendSimpleEvent(Events.TurnEnded);

    public void GameCompleted() => m_fsm.ProcessEvent(Events.LevelCompleted);

    public void GameFailed() => m_fsm.ProcessEvent(Events.LevelFailed);

    private FSM.State BuildFSM()
    {
        var startDialog = new FSM.State { name = "StartDialog", fsm = m_fsm, onEnter = _ => StartDialogEnter() };
        var playerMove = Get<GridInput>()?.State ?? new FSM.State();
        playerMove.name = "PlayerMove";
        playerMove.fsm = m_fsm;
        var gameMove = new FSM.State { name = "GameMove", fsm = m_fsm, onUpdate = _ => UpdateEngine() };
        var winning = new FSM.State { name = "WinningSequence", fsm = m_fsm, onEnter = _ => m_winningSequence.StartWinningSequence() };
        var completed = new FSM.State { name = "LevelCompleted", fsm = m_fsm, onEnter = _ => LevelCompletedEnter() };
        var failed = new FSM.State { name = "LevelFailed", fsm = m_fsm, onEnter = _ => LevelFailedEnter() };

        startDialog.On(Events.AnimationComplete, playerMove);
        playerMove.On(Events.AnimationComplete, gameMove).On(Events.LevelCompleted, completed).On(Events.LevelFailed, failed);
        gameMove.On(Events.AnimationComplete, playerMove)
            .When((_, _) => m_gameLogic is { IsGameCompleted: true } && IsViewAtRest, winning)
            .When((_, _) => m_gameLogic is { IsGameFailed: true } && IsViewAtRest, failed);
        winning.When((_, _) => m_winningSequence.IsCompleted, completed);
        failed.On(Events.ContinueFailedLevel, playerMove);
        return startDialog;
    }

    private bool IsViewAtRest => m_gridView is { IsIdle: true, NumberOfEvents: 0 };

    /// <summary>Computes a whole turn at once, and only while the view has nothing left to show.</summary>
    private void UpdateEngine()
    {
        if (!m_gridView.IsIdle || m_gameLogic is not { } logic)
            return;
        bool wasIdle = logic.IsIdle;
        do
        {
            logic.Update();
        }
        while (!logic.IsReady);

        m_gridView.SortEvents();
        // Before the playback and the celebration, during which the player may close the window.
        if (logic.IsGameCompleted)
            GameManager.Instance?.SaveLevelWon(m_levelIndex);
        if (logic.IsGameCompleted || logic.IsGameFailed)
            EventManager.SendEvent(new PlayerInputEvent { name = logic.IsGameCompleted ? "LEVEL COMPLETED" : "LEVEL FAILED", descr = " " });
        EventManager.SendSimpleEvent(Events.RefreshPauseButton);
        if (wasIdle && logic.IsIdle)
            m_fsm.ProcessEvent(Events.AnimationComplete);
    }

    private void StartDialogEnter()
    {
        m_gridView.HasCompletedStreakIntro = false;
        m_fsm.ProcessEvent(Events.AnimationComplete);
        StartRoutine(ShowObjectivesSplashScreen());
    }

    private IEnumerator ShowObjectivesSplashScreen()
    {
        yield return null;
        while (PopupManager.Instance is { Transition.IsActive: true })
            yield return null;
        if (PopupManager.Instance?.GetPopup<PopupSplashLevelObjectives>() is { } splash)
        {
            splash.Open();
            yield return Wait.UntilOrTimeout(() => !splash.IsClosed, 2, "the splash of goals to open");
            while (!splash.IsClosed)
                yield return null;
        }

        EventManager.SendSimpleEvent(Events.ShowPauseButton);
        m_gridView.HasCompletedStreakIntro = true;
        EventManager.SendSimpleEvent(Events.PlacingStreakPowerUpsCompleted);
    }

    private void LevelCompletedEnter()
    {
        if (PopupManager.Instance?.GetPopup<PopupLevelComplete>() is { } popup)
            popup.Open(RestartLevel, () => GameManager.Instance!.StartNextLevel());
        else
            GameManager.Instance?.StartNextLevel();
    }

    private void LevelFailedEnter() => Object.Delay(m_outOfMovesPopupDelay, () =>
    {
        bool canGoOn = m_gameLogic is { GridShuffler.IsShufflingFailed: false };
        if (PopupManager.Instance?.GetPopup<PopupOutOfTurns>() is { } popup)
            popup.Open(null, canGoOn ? () => ContinueFailedLevel(MovesToGoOn) : null, null, RestartLevel, null);
        else
            RestartLevel();
    });
}
