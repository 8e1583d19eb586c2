/*
 * Runs a turn as a state machine that Update advances one small step at a time. StartTurn stores
 * what the turn may do, then the states go from TurnStart through forces, objects, groups and
 * bosses to EndOfTurnUpdate, ShuffleGrid and Idle. A state does its work once on entry, and up to
 * EndOfTurnUpdate the board must settle before the next one begins. Idle decides whether the game
 * is won, lost or waits for another StartTurn. While m_isInitialized is false, pieces still move
 * and match, but forces, turn actions and post-cascade steps are left out.
 */
namespace Plumora.Board;

public abstract partial class GameLogic
{
    // Far beyond the longest cascade of a playable level. Portals can send pieces round for ever.
    private const int MaxSettleSteps = 10000;

    /// <summary>
    /// One bucket per time offset, with offset 1 at index 0. They are filled and emptied again
    /// within a single object pass.
    /// </summary>
    private readonly List<TileObject>[] m_tileObjectListsForUpdate = CreateBuckets();
    /// <summary>
    /// Shared by the loops over pieces, so a method must not call GetCurrentTileObjects again while
    /// it is still enumerating the result.
    /// </summary>
    private readonly List<TileObject> m_currentTileObjects = [];
    /// <summary>
    /// Counts only turns that consume a move, so it stays at zero through boosters used before the
    /// first move.
    /// </summary>
    private int m_turnCounter;
    private bool m_isInitialized;
    private int m_objectUpdateCounter;
    private int m_objectUpdateTimeOffset;
    private bool m_wasTurnConsumed;
    private bool m_skipObjectUpdate;
    private bool m_skipBossObjectUpdate;
    private bool m_skipTurnTileMovementForces;
    private bool m_skipObjectGroupsUpdate;
    private bool m_skipObjectGroupsTurnStarted;
    private bool m_skipBossObjectUpdateTurnEnd;
    private State m_state = State.TurnStart;
    /// <summary>
    /// Starts as true, so the first Update enters TurnStart even without a StartTurn.
    /// </summary>
    private bool m_isEnterState = true;
    /// <summary>
    /// Counts across all settling states of a turn, not per state; StartTurn sets it back to zero.
    /// </summary>
    private int m_settleSteps;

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
        m_suggestion = null;
        m_settleSteps = 0;
        m_wasTurnConsumed = consumeTurn;
        // If the current state is already TurnStart, this changes nothing, and an entry that has
        // already run isn't repeated.
        SetState(State.TurnStart);
        if (consumeTurn)
        {
            m_turnCounter++;
        }

        // The flags are kept in fields because Update reads them many steps later, when the turn
        // reaches the state concerned.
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
        bool isEntering = m_isEnterState;
        // Cleared before the switch, so that a SetState made inside an entry handler raises it
        // again. Clearing it afterwards would lose the entry of the next state.
        m_isEnterState = false;
        switch (m_state)
        {
            case State.TurnStart:
                if (isEntering)
                {
                    EnterTurnStart();
                }

                // TurnStart settles in the same step as its entry, while the later states spend a
                // step of their own on entering.
                SettleBefore(State.ForceUpdate);
                break;
            // The guarded label takes the first step in a state; the steps after it reach the
            // plain label below.
            case State.ForceUpdate when isEntering:
                if (!m_skipTurnTileMovementForces && m_isInitialized)
                {
                    m_grid.ApplyTileMovementForces();
                }

                break;
            case State.ForceUpdate:
                SettleBefore(State.ObjectUpdate);
                break;
            case State.ObjectUpdate when isEntering:
                if (!m_skipObjectUpdate)
                {
                    UpdateTurnObjects();
                }

                break;
            case State.ObjectUpdate:
                SettleBefore(State.ObjectGroupUpdate);
                break;
            case State.ObjectGroupUpdate when isEntering:
                if (!m_skipObjectGroupsUpdate)
                {
                    UpdateTurnObjectGroups();
                }

                break;
            case State.ObjectGroupUpdate:
                SettleBefore(State.BossObjectUpdate);
                break;
            case State.BossObjectUpdate when isEntering:
                if (!m_skipBossObjectUpdate)
                {
                    BossUpdateTurnObjects();
                }

                break;
            case State.BossObjectUpdate:
                SettleBefore(State.BossObjectUpdateTurnEnd);
                break;
            case State.BossObjectUpdateTurnEnd when isEntering:
                if (!m_skipBossObjectUpdateTurnEnd)
                {
                    BossUpdateTurnEnded();
                }

                break;
            case State.BossObjectUpdateTurnEnd:
                SettleBefore(State.EndOfTurnUpdate);
                break;
            case State.EndOfTurnUpdate when isEntering:
                break;
            case State.EndOfTurnUpdate:
                // Turn-end actions run once, when the board has come to rest, because the state
                // changes right after them. No further cascade is run in this turn.
                if (!Settle())
                {
                    UpdateTurnEnded();
                    SetState(State.ShuffleGrid);
                }

                break;
            case State.ShuffleGrid when isEntering:
                EnterShuffleGrid();
                break;
            case State.ShuffleGrid:
                // Only lets shuffled pieces finish moving. It bypasses Settle, so no matches are
                // resolved and no settle steps are counted.
                if (!UpdateTileObjects())
                {
                    SetState(State.Idle);
                }

                break;
            // Idle, GameFailed and GameCompleted have no case for later steps, so further updates
            // do nothing until the state changes.
            case State.Idle when isEntering:
                EnterIdle();
                break;
            case State.GameFailed when isEntering:
                GameEvents.Handler.GameFailed();
                break;
            case State.GameCompleted when isEntering:
                GameEvents.Handler.GameCompleted();
                break;
        }
    }

    /// <summary>One step of matching, moving, falling and refilling; false when nothing happened any more.</summary>
    public virtual bool UpdateMatchCascade()
    {
        // The order matters: cascades are tried only when no piece is moving, and post-cascade
        // steps only when the cascade has nothing left to do either. A change at any stage returns
        // true, so the next step starts with moving pieces again.
        if (UpdateTileObjects() || m_cascadeLogic.UpdateCascades(m_grid))
        {
            return true;
        }

        return m_isInitialized && UpdatePostCascade();
    }

    protected void FindSuggestion() =>
        m_suggestion = m_matchSuggester.FindMatchSuggestion(this, m_matchLogic, false);

    /// <summary>
    /// Advances only in the step in which nothing happened any more; until then the current state
    /// stays and settles again.
    /// </summary>
    private void SettleBefore(State nextState)
    {
        if (!Settle())
        {
            SetState(nextState);
        }
    }

    private bool Settle()
    {
        // Past the limit, the remaining states of the turn go by without settling, so the turn
        // still reaches its end.
        if (m_settleSteps > MaxSettleSteps)
        {
            return false;
        }

        // Steps 0 to 9999 run the cascade. The next call finds 10000, reports once and leaves
        // 10001 behind, so later calls return above without a second report. During setup the
        // level is rejected with an exception instead of a log entry.
        if (m_settleSteps++ == MaxSettleSteps)
        {
            const string message = "The board never comes to rest.";
            if (!m_isInitialized)
            {
                throw new LevelException(message);
            }

            Log.Error($"GameLogic: {message}");
            return false;
        }

        return UpdateMatchCascade();
    }

    private void EnterTurnStart()
    {
        for (int y = 0; y < m_grid.Height; y++)
        {
            for (int x = 0; x < m_grid.Width; x++)
            {
                // Needs a tile at every position within Width and Height, since the result is used
                // without a null check.
                m_grid.GetTileInternal(x, y)!.ResetSpawnerTile();
            }
        }

        m_gridFeeder.OnTurnStarted();
        GameEvents.Handler.TurnStarted();
        // Only the groups can be skipped; spawners, the feeder and the event take part in every
        // turn start.
        if (!m_skipObjectGroupsTurnStarted)
        {
            foreach (TileObjectGroupLogic group in m_tileObjectGroupLogics.Values)
            {
                group.OnTurnStarted(this);
            }
        }
    }

    private void EnterShuffleGrid()
    {
        // Searches anew, because the turn has changed the board. A null suggestion means here that
        // no move is left and a shuffle is needed.
        FindSuggestion();
        if (m_suggestion != null)
        {
            SetState(State.Idle);
        }
        else if (m_gridShuffler.Shuffle(m_grid, TryPlaceOnlyOnceMatchOpportunity, true))
        {
            // The state stays ShuffleGrid, so the next steps move the pieces until they rest. The
            // suggestion is still null, and EnterIdle looks for a new one.
            GameEvents.Handler.Shuffled();
        }
        else
        {
            // The last goal may have fallen with the last possible move.
            SetState(m_levelWinCondition is { IsGameWon: true } ? State.Idle : State.GameFailed);
        }

        // Reached on every branch above, even when the game has failed, because SetState only
        // takes effect in the next Update.
        foreach (TileObjectGroupLogic group in m_tileObjectGroupLogics.Values)
        {
            group.OnTurnEnded(this);
        }
    }

    private void EnterIdle()
    {
        GameEvents.Handler.IdleStarted();
        // After one move, a booster turn still raises TurnEnded, as the counter is 1, but the
        // check on m_wasTurnConsumed below keeps it from using up a move.
        if (m_turnCounter > 0)
        {
            GameEvents.Handler.TurnEnded();
        }

        if (m_levelWinCondition != null)
        {
            if (m_turnCounter > 0 && m_wasTurnConsumed)
            {
                m_levelWinCondition.TurnConsumed();
            }

            // Read after TurnConsumed, so that the move just made counts. Winning is tested first,
            // so a goal reached with the last move completes the level even if IsGameOver is true
            // as well.
            if (m_levelWinCondition.IsGameWon)
            {
                SetState(State.GameCompleted);
            }
            else if (m_levelWinCondition.IsGameOver)
            {
                SetState(State.GameFailed);
            }
        }

        if (m_suggestion == null)
        {
            FindSuggestion();
        }

        // Also runs when the level has just been won or lost, since the new state is entered only
        // in the next Update.
        foreach (TileObject tileObject in GetCurrentTileObjects())
        {
            tileObject.ApplyRest(this);
        }

        for (int y = 0; y < m_grid.Height; y++)
        {
            for (int x = 0; x < m_grid.Width; x++)
            {
                m_grid.GetTileInternal(x, y)!.SmartTargetDamageDone();
            }
        }
    }

    /// <summary>One object pass: every piece takes its steps, spread evenly over the time buckets. True while one moves.</summary>
    private bool UpdateTileObjects()
    {
        m_grid.UpdateStacks();
        foreach (TileObject tileObject in GetCurrentTileObjects())
        {
            // The cap keeps a piece to at most one step per bucket. A count of zero skips the
            // loop, and with it the division.
            int count = Math.Min(tileObject.UpdateCount, TileObject.MAX_TIME_OFFSET);
            for (int i = 1; i <= count; i++)
            {
                // If MAX_TIME_OFFSET were 12, a piece with three updates would go to indexes 3, 7
                // and 11. The last step lands in the last bucket whatever the count, so fast and
                // slow pieces end the pass together.
                m_tileObjectListsForUpdate[i * TileObject.MAX_TIME_OFFSET / count - 1].Add(tileObject);
            }
        }

        bool isMoving = false;
        // The loop runs on a field, so the current offset stays readable from the object while
        // pieces update.
        for (m_objectUpdateTimeOffset = 1; m_objectUpdateTimeOffset <= TileObject.MAX_TIME_OFFSET; m_objectUpdateTimeOffset++)
        {
            List<TileObject> bucket = m_tileObjectListsForUpdate[m_objectUpdateTimeOffset - 1];
            foreach (TileObject tileObject in bucket)
            {
                // A piece can be disposed of after it was put into the buckets, by another piece
                // or in its own earlier step. Pieces created during the pass aren't in a bucket
                // and wait for the next one.
                if (!tileObject.IsDisposed)
                {
                    tileObject.Update(this, m_objectUpdateTimeOffset);
                    isMoving |= !tileObject.IsResting;
                }
            }

            // Without this, the next pass would repeat the steps of this one.
            bucket.Clear();
        }

        IncrementObjectUpdateCounter();
        return isMoving;
    }

    private bool UpdatePostCascade()
    {
        List<TileObject> tileObjects = GetCurrentTileObjects();
        // Filters the shared list in place, which is harmless because the next
        // GetCurrentTileObjects fills it again.
        tileObjects.RemoveAll(static tileObject => tileObject.IsDisposed || !tileObject.HasPostCascadeStep);
        bool isChanged = false;
        foreach (TileObject tileObject in tileObjects)
        {
            if (!tileObject.IsDisposed)
            {
                // The compound operator always evaluates its right side, so the remaining pieces
                // get their step even after one has reported a change.
                isChanged |= tileObject.UpdatePostCascade(this);
            }
        }

        return isChanged;
    }

    private void UpdateTurnObjects()
    {
        // Before initialization the pieces take no turn, and the update counter isn't advanced
        // either.
        if (!m_isInitialized)
        {
            return;
        }

        foreach (TileObject tileObject in GetCurrentTileObjects())
        {
            if (!tileObject.IsDisposed)
            {
                tileObject.UpdateTurn(this);
            }
        }

        IncrementObjectUpdateCounter();
    }

    private void UpdateTurnObjectGroups()
    {
        if (!m_isInitialized)
        {
            return;
        }

        // Groups are filled just before they act, so they see the pieces left after the object
        // turns and the settling that followed.
        FillTileObjectGroups();
        foreach (TileObjectGroupLogic group in m_tileObjectGroupLogics.Values)
        {
            group.UpdateTurn(this);
            group.Reset();
        }

        IncrementObjectUpdateCounter();
    }

    private void BossUpdateTurnObjects()
    {
        if (!m_isInitialized)
        {
            return;
        }

        foreach (TileObject tileObject in GetCurrentTileObjects())
        {
            // Bosses also take part in UpdateTurnObjects like other pieces; this is an additional
            // action after the groups.
            if (tileObject is { IsDisposed: false, IsBoss: true })
            {
                tileObject.BossUpdateTurn(this);
            }
        }

        IncrementObjectUpdateCounter();
    }

    private void BossUpdateTurnEnded()
    {
        if (!m_isInitialized)
        {
            return;
        }

        foreach (TileObject tileObject in GetCurrentTileObjects())
        {
            if (tileObject.IsBoss)
            {
                tileObject.BossUpdateTurnEnded(this);
            }
        }
    }

    private void UpdateTurnEnded()
    {
        if (!m_isInitialized)
        {
            return;
        }

        foreach (TileObject tileObject in GetCurrentTileObjects())
        {
            if (!tileObject.IsDisposed)
            {
                tileObject.UpdateTurnEnded(this);
            }
        }
    }

    private void FillTileObjectGroups()
    {
        foreach (TileObject tileObject in GetCurrentTileObjects())
        {
            // Pieces whose type has no group logic are passed over. The caller resets each group
            // after use, so that a piece isn't collected again next turn.
            if (!tileObject.IsDisposed && m_tileObjectGroupLogics.TryGetValue(tileObject.TileObjectType, out TileObjectGroupLogic? group))
            {
                group.AddTileObject(tileObject);
            }
        }
    }

    // The pieces as they are now, in a list that no piece touches: they make and remove others during their turns.
    private List<TileObject> GetCurrentTileObjects()
    {
        m_grid.GetTileObjects(m_currentTileObjects);
        return m_currentTileObjects;
    }

    /// <summary>
    /// Static because a field initializer can't call an instance method. Each slot gets a list of
    /// its own, so the object pass can add to it without a null check.
    /// </summary>
    private static List<TileObject>[] CreateBuckets()
    {
        List<TileObject>[] buckets = new List<TileObject>[TileObject.MAX_TIME_OFFSET];
        for (int i = 0; i < buckets.Length; i++)
        {
            buckets[i] = [];
        }

        return buckets;
    }
}
