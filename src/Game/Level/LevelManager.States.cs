using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Whose turn it is: the player's, the rules' and their playback, or the end's.</summary>
public sealed partial class LevelManager
{
    /// <summary>What flies to the strip above the board arrives after the board has come to rest; a fish out of the pond takes two seconds.</summary>
    private const float SecondsForLastGoal = 2.5f;

    private readonly FSM m_fsm = new();
    private FSM.State m_startState = null!;
    private float m_partyDue;

    /// <summary>For whoever looks for a fault: the rules then move only when a step is asked for.</summary>
    public bool m_updatePaused;

    public bool m_updateStep;

    public string StateName => m_fsm.CurrentStateName;
    public bool IsPlayerMoveState => StateName == "PlayerMove";
    public bool IsManualEngineDebug => m_updatePaused;

    /// <summary>Pieces have changed since somebody last cleared this.</summary>
    public bool IsGameLogicUpdated { get; set; } = true;

    public bool IsScreenCaptureActive { get; set; }

    private bool IsViewAtRest => m_gridView is { NumberOfEvents: 0 } and ({ IsIdle: true } or { IsCheering: true });

    private FSM.State BuildFSM()
    {
        var startDialog = State("StartDialog", StartDialogEnter);
        var playerMove = Get<GridInput>()?.State ?? new FSM.State();
        playerMove.name = "PlayerMove";
        playerMove.fsm = m_fsm;
        var gameMove = State("GameMove");
        gameMove.onUpdate = _ => UpdateEngine();
        var winning = State("WinningSequence", () => m_partyDue = World.Time.Time + SecondsForLastGoal);
        winning.onUpdate = _ => BeginPartyWhenDue();
        var completed = State("LevelCompleted", LevelCompletedEnter);
        var failed = State("LevelFailed", LevelFailedEnter);

        startDialog.On(Events.AnimationComplete, playerMove);
        playerMove.On(Events.AnimationComplete, gameMove).On(Events.LevelCompleted, completed).On(Events.LevelFailed, failed);
        gameMove.On(Events.AnimationComplete, playerMove)
            .When((_, _) => m_gameLogic is { IsGameCompleted: true } && IsViewAtRest, winning)
            .When((_, _) => m_gameLogic is { IsGameFailed: true } && IsViewAtRest, failed);
        winning.When((_, _) => m_winningSequence.IsCompleted, completed);
        failed.On(Events.ContinueFailedLevel, playerMove);
        return startDialog;
    }

    private FSM.State State(string name, Action? enter = null)
    {
        var state = new FSM.State { name = name, fsm = m_fsm };
        if (enter != null)
            state.onEnter = _ => enter();
        return state;
    }

    /// <summary>Computes a whole turn at once, and only while the view has nothing left to show.</summary>
    private void UpdateEngine()
    {
        if (!m_gridView.IsIdle || m_gameLogic is not { } logic)
            return;
        bool wasIdle = logic.IsIdle;
        bool hadEnded = logic.IsGameCompleted || logic.IsGameFailed;
        int updates = logic.ObjectUpdateCounter;
        if (!m_updatePaused)
        {
            do
            {
                logic.Update();
            }
            while (!logic.IsReady);
        }
        else if (m_updateStep)
        {
            m_updateStep = false;
            logic.Update();
        }

        m_gridView.SortEvents();
        // The rules take the move off and say so only after all of it was seen, but nothing can change any more.
        if (!m_isWinNoted && logic.IsIdle && LevelWinCondition is { IsGameWon: true })
            NoteWin(TurnsLeft - (logic.WasTurnConsumed ? 1 : 0));
        if (!hadEnded && logic.IsGameCompleted)
            NoteWin(TurnsLeft);
        if (!hadEnded && (logic.IsGameCompleted || logic.IsGameFailed))
            EventManager.SendEvent(new PlayerInputEvent { name = logic.IsGameCompleted ? "LEVEL COMPLETED" : "LEVEL FAILED", descr = " " });
        EventManager.SendSimpleEvent(Events.RefreshPauseButton);
        IsGameLogicUpdated |= logic.ObjectUpdateCounter != updates;
        if (wasIdle && logic.IsIdle)
            m_fsm.ProcessEvent(Events.AnimationComplete);
    }

    /// <summary>
    /// A bird that an event sends down can cover the last goal piece while nobody moves. The rules look at their goals only at the
    /// end of a turn, so they get one that costs nothing.
    /// </summary>
    private void JudgeBirdsFromOutside()
    {
        if (!IsPlayerMoveState || !IsViewAtRest || m_gameLogic is not { IsIdle: true } logic || LevelWinCondition is not { IsGameWon: true })
            return;
        logic.RefreshStateMachine();
        m_fsm.ProcessEvent(Events.AnimationComplete);
    }

    /// <summary>
    /// The goals above the board begin the party when the last of them is reached. They count what is seen, the rules what is: should
    /// the two ever differ, the player has won all the same.
    /// </summary>
    private void BeginPartyWhenDue()
    {
        if (m_winningSequence.HasStarted || World.Time.Time < m_partyDue)
            return;
        Log.Warning($"LevelManager :: the rules have won {Game.CurrentLevelName}, the goals above the board don't say so");
        m_winningSequence.StartWinningSequence();
    }
}
