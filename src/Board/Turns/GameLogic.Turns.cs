/*
 * Runs a turn as a chain of states, from TurnStart through forces, pieces, groups, bosses and the
 * end-of-turn settling to ShuffleGrid and Idle. StartTurn sets the flags, then repeated Update
 * calls drive the chain: the first call in a state enters it, later ones settle the board until
 * nothing moves and the next state is set. Idle judges the turn and may lead on to GameCompleted
 * or GameFailed.
 */
namespace Plumora.Board;

/// <summary>The course of a turn: each state does its own work once, then lets the board settle.</summary>
public abstract partial class GameLogic
{
    /// <summary>
    /// Turns that consumed a move since ResetCounters. While it is zero, Idle raises no TurnEnded
    /// and takes no move from the goals.
    /// </summary>
    private int m_turnCounter;
    private bool m_wasTurnConsumed;
    private bool m_skipObjectUpdate;
    private bool m_skipBossObjectUpdate;
    private bool m_skipTurnTileMovementForces;
    private bool m_skipObjectGroupsUpdate;
    private bool m_skipObjectGroupsTurnStarted;
    private bool m_skipBossObjectUpdateTurnEnd;
    private State m_state = State.TurnStart;
    private bool m_isEnterState = true;

    /// <summary>Entering the state that is already current doesn't begin it anew.</summary>
    public void SetState(State state)
    {
        if (m_state != state)
        {
            m_state = state;
            m_isEnterState = true;
        }
    }

    /// <summary>Begins a turn. Boosters consume no move and skip what would act by itself, so that the board only settles.</summary>
    public void StartTurn(
        bool consumeTurn,
        bool skipObjectUpdate = false,
        bool skipTurnTileMovementForces = false,
        bool skipObjectGroupsUpdate = false,
        bool skipObjectGroupsTurnStarted = false,
        bool skipBossObjectUpdate = false,
        bool skipBossObjectUpdateTurnEnd = false)
    {
        // The old suggestion belongs to the board before this move. Null also makes EnterIdle
        // search again if nothing has been found by then.
        m_suggestion = null;
        // Gives each turn its own allowance of settle steps.
        m_settleSteps = 0;
        m_wasTurnConsumed = consumeTurn;
        SetState(State.TurnStart);
        if (consumeTurn)
        {
            m_turnCounter++;
        }

        // All flags are written on every start, so what a booster skipped doesn't carry over into
        // the next ordinary move.
        m_skipObjectUpdate = skipObjectUpdate;
        m_skipTurnTileMovementForces = skipTurnTileMovementForces;
        m_skipObjectGroupsUpdate = skipObjectGroupsUpdate;
        m_skipObjectGroupsTurnStarted = skipObjectGroupsTurnStarted;
        m_skipBossObjectUpdate = skipBossObjectUpdate;
        m_skipBossObjectUpdateTurnEnd = skipBossObjectUpdateTurnEnd;
    }

    /// <summary>One small step. Call it until <see cref="IsReady"/>.</summary>
    public void Update()
    {
        if (m_isEnterState)
        {
            // Cleared before entering, because EnterState may itself change the state and set the
            // flag again. When EnterIdle finds the level won, the flag must stay set so that the
            // next Update raises GameCompleted.
            m_isEnterState = false;
            EnterState();
        }
        else
        {
            ContinueState();
        }
    }

    private static State GetNextState(State state) => state switch
    {
        State.TurnStart => State.ForceUpdate,
        State.ForceUpdate => State.ObjectUpdate,
        State.ObjectUpdate => State.ObjectGroupUpdate,
        State.ObjectGroupUpdate => State.BossObjectUpdate,
        State.BossObjectUpdate => State.BossObjectUpdateTurnEnd,
        State.BossObjectUpdateTurnEnd => State.EndOfTurnUpdate,
        State.EndOfTurnUpdate => State.ShuffleGrid,
        _ => State.Idle,
    };

    private void EnterState()
    {
        switch (m_state)
        {
            case State.TurnStart:
                EnterTurnStart();
                // TurnStart settles in the same step in which it is entered. The other states wait
                // for the next Update.
                ContinueState();
                break;
            case State.ShuffleGrid:
                EnterShuffleGrid();
                break;
            case State.Idle:
                EnterIdle();
                break;
            case State.GameFailed:
                GameEvents.Handler.GameFailed();
                break;
            case State.GameCompleted:
                GameEvents.Handler.GameCompleted();
                break;
            default:
                // While the level is being built, the board only settles.
                if (m_isInitialized)
                {
                    ActByItself();
                }

                break;
        }
    }

    private void ContinueState()
    {
        if (IsReady)
        {
            return;
        }

        // After a shuffle the pieces only travel to their places: no matches are looked for, and
        // no settle step is counted.
        bool isActive = m_state == State.ShuffleGrid ? UpdateTileObjects() : Settle();
        if (isActive)
        {
            return;
        }

        // Runs once per turn, when the board has come to rest, because the state is left right
        // afterwards.
        if (m_state == State.EndOfTurnUpdate && m_isInitialized)
        {
            UpdateTurnEnded();
        }

        SetState(GetNextState(m_state));
    }

    private void ActByItself()
    {
        // A skipped state does nothing here but still passes through settling. EndOfTurnUpdate has
        // no case, since its work is done on leaving.
        switch (m_state)
        {
            case State.ForceUpdate when !m_skipTurnTileMovementForces:
                m_grid.ApplyTileMovementForces();
                break;
            case State.ObjectUpdate when !m_skipObjectUpdate:
                UpdateTurnObjects();
                break;
            case State.ObjectGroupUpdate when !m_skipObjectGroupsUpdate:
                UpdateTurnObjectGroups();
                break;
            case State.BossObjectUpdate when !m_skipBossObjectUpdate:
                BossUpdateTurnObjects();
                break;
            case State.BossObjectUpdateTurnEnd when !m_skipBossObjectUpdateTurnEnd:
                BossUpdateTurnEnded();
                break;
        }
    }

    private void EnterTurnStart()
    {
        foreach (var tile in m_grid.Tiles)
        {
            tile.ResetSpawnerTile();
        }

        m_gridFeeder.OnTurnStarted();
        GameEvents.Handler.TurnStarted();
        if (m_isInitialized && !m_skipObjectGroupsTurnStarted)
        {
            foreach (var group in m_tileObjectGroupLogics.Values)
            {
                group.OnTurnStarted(this);
            }
        }
    }

    private void EnterShuffleGrid()
    {
        FindSuggestion();
        // With a move available the turn goes straight to Idle. After a successful shuffle the
        // state stays ShuffleGrid until the pieces have stopped, and only then becomes Idle.
        if (m_suggestion != null)
        {
            SetState(State.Idle);
        }
        else if (m_gridShuffler.Shuffle(m_grid, TryPlaceOnlyOnceMatchOpportunity, true))
        {
            GameEvents.Handler.Shuffled();
        }
        else
        {
            // The last goal may have fallen with the last possible move.
            SetState(m_levelWinCondition is { IsGameWon: true } ? State.Idle : State.GameFailed);
        }

        // The groups hear of the turn's end whichever way the search went, even if the state has
        // just become GameFailed.
        if (m_isInitialized)
        {
            foreach (var group in m_tileObjectGroupLogics.Values)
            {
                group.OnTurnEnded(this);
            }
        }
    }

    private void EnterIdle()
    {
        GameEvents.Handler.IdleStarted();
        if (m_turnCounter > 0)
        {
            GameEvents.Handler.TurnEnded();
        }

        // Comes after the events, so listeners have handled TurnEnded before the goals are judged.
        // A change of state here takes effect at the next Update; the rest of this method still
        // runs.
        JudgeTurn();
        if (m_suggestion == null)
        {
            FindSuggestion();
        }

        foreach (var tileObject in GetCurrentTileObjects())
        {
            tileObject.ApplyRest(this);
        }

        foreach (var tile in m_grid.Tiles)
        {
            tile.SmartTargetDamageDone();
        }
    }

    private void JudgeTurn()
    {
        if (m_levelWinCondition == null)
        {
            return;
        }

        if (m_turnCounter > 0 && m_wasTurnConsumed)
        {
            m_levelWinCondition.TurnConsumed();
        }

        // Winning is tested before losing. If the last move also reaches the last goal, the level
        // is completed even though no moves remain.
        if (m_levelWinCondition.IsGameWon)
        {
            SetState(State.GameCompleted);
        }
        else if (m_levelWinCondition.IsGameOver)
        {
            SetState(State.GameFailed);
        }
    }
}
