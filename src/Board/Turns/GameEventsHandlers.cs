/*
 * Holds the listener array behind GameEvents and hands every board event to it. Each event method
 * reads Listeners, which counts the event and captures the current array, and then calls the same
 * method on each listener the enumerator yields. The counters are shared state beyond the
 * listeners: the settling code compares Count before and after its work to learn whether the board
 * changed, so an event that bypassed Listeners would go unnoticed there.
 */
namespace Plumora.Board;

/// <summary>
/// Passes each board event on to all listeners, in the order in which they came. An event goes to the listeners
/// there were when it was raised: who joins meanwhile hears the next one, who leaves meanwhile hears nothing more.
/// </summary>
public sealed class GameEventsHandlers : IGameEvents
{
    // Replaced as a whole on every change, so that a running dispatch keeps its own list.
    private IGameEvents[] m_handlers = [];

    /// <summary>How many events were passed on.</summary>
    public int Count { get; private set; }

    /// <summary>How many of them told that a piece is gone.</summary>
    public int DisposedCount { get; private set; }

    public void AddHandler(IGameEvents handler)
    {
        // A listener that was in the list twice would hear each event twice, so a second
        // registration throws instead of being ignored.
        if (Array.IndexOf(m_handlers, handler) >= 0)
        {
            throw new ArgumentException("Handler already in the list GameEventsHandlers.");
        }

        m_handlers = [.. m_handlers, handler];
    }

    public void RemoveHandler(IGameEvents handler)
    {
        // An unknown handler gives -1 and leaves the list untouched, so removing one twice does no
        // harm.
        int index = Array.IndexOf(m_handlers, handler);
        if (index >= 0)
        {
            // Joins what lies before and after the index: removing B from [A, B, C] takes [A] and
            // [C]. For the last entry the second span starts at the array's length, which is
            // allowed and empty.
            m_handlers = [.. m_handlers.AsSpan(0, index), .. m_handlers.AsSpan(index + 1)];
        }
    }

    public void Created(TileObject tileObject)
    {
        // Listeners are called directly, one after another. An exception from one ends the loop,
        // so those after it miss the event although it has been counted.
        foreach (var handler in Listeners)
        {
            handler.Created(tileObject);
        }
    }

    public void Disposed(TileObject tileObject)
    {
        // Raised before the loop, so a listener that reads the count already finds this piece
        // included.
        DisposedCount++;
        foreach (var handler in Listeners)
        {
            handler.Disposed(tileObject);
        }
    }

    public void Moved(int fromX, int fromY, TileObject tileObject)
    {
        // A listener may raise another event from inside its call. That inner event runs through
        // all its listeners before this loop goes on, so later listeners can hear the inner one
        // first.
        foreach (var handler in Listeners)
        {
            handler.Moved(fromX, fromY, tileObject);
        }
    }

    public void Damaged(TileObject tileObject, TileObject? damager, int damage)
    {
        foreach (var handler in Listeners)
        {
            handler.Damaged(tileObject, damager, damage);
        }
    }

    public void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType)
    {
        foreach (var handler in Listeners)
        {
            handler.TileObjectChanged(tileObject, changer, changeType);
        }
    }

    public void HeroLaunched(TileObject tileObject, TileObject? launcherTileObject, int launchZ)
    {
        foreach (var handler in Listeners)
        {
            handler.HeroLaunched(tileObject, launcherTileObject, launchZ);
        }
    }

    public void HeroConsumed(TileObject tileObject)
    {
        foreach (var handler in Listeners)
        {
            handler.HeroConsumed(tileObject);
        }
    }

    public void EnemyAttacked(TileObject tileObject, TileObject? attackedTileObject)
    {
        foreach (var handler in Listeners)
        {
            handler.EnemyAttacked(tileObject, attackedTileObject);
        }
    }

    public void TileCreated(IGridTile tile)
    {
        foreach (var handler in Listeners)
        {
            handler.TileCreated(tile);
        }
    }

    public void TileSubTypeCreated(IGridTile tile)
    {
        foreach (var handler in Listeners)
        {
            handler.TileSubTypeCreated(tile);
        }
    }

    public void TileChanged(IGridTile tile, GridTile.Type prevType, TileObject? changer)
    {
        foreach (var handler in Listeners)
        {
            handler.TileChanged(tile, prevType, changer);
        }
    }

    public void ChargingBoosterApplied(IGridTile tile)
    {
        foreach (var handler in Listeners)
        {
            handler.ChargingBoosterApplied(tile);
        }
    }

    public void Matched(Match match)
    {
        foreach (var handler in Listeners)
        {
            handler.Matched(match);
        }
    }

    public void MatchingBreak()
    {
        foreach (var handler in Listeners)
        {
            handler.MatchingBreak();
        }
    }

    public void Shuffled()
    {
        foreach (var handler in Listeners)
        {
            handler.Shuffled();
        }
    }

    public void TurnStarted()
    {
        foreach (var handler in Listeners)
        {
            handler.TurnStarted();
        }
    }

    public void TurnEnded()
    {
        foreach (var handler in Listeners)
        {
            handler.TurnEnded();
        }
    }

    public void IdleStarted()
    {
        foreach (var handler in Listeners)
        {
            handler.IdleStarted();
        }
    }

    public void GameCompleted()
    {
        foreach (var handler in Listeners)
        {
            handler.GameCompleted();
        }
    }

    public void GameFailed()
    {
        foreach (var handler in Listeners)
        {
            handler.GameFailed();
        }
    }

    public void HammerUsed(IGridTile tile, TileObject? tileObject)
    {
        foreach (var handler in Listeners)
        {
            handler.HammerUsed(tile, tileObject);
        }
    }

    public void ColorRemoverUsed(IGridTile? tile, TileObject tileObject)
    {
        foreach (var handler in Listeners)
        {
            handler.ColorRemoverUsed(tile, tileObject);
        }
    }

    /// <summary>
    /// Reading this property has a side effect: it counts one event. Read it exactly once per
    /// event, and not for a mere look at the list. The count rises even when nobody listens, which
    /// keeps it usable as a sign of change.
    /// </summary>
    private ListenerEnumerator Listeners
    {
        get
        {
            Count++;
            return new ListenerEnumerator(this);
        }
    }

    /// <summary>
    /// Walks the array that was current when the event was raised, and looks at the owner's present
    /// array only to leave out those who have gone. As a struct with the foreach pattern it needs
    /// no heap object per event.
    /// </summary>
    private struct ListenerEnumerator(GameEventsHandlers owner)
    {
        private readonly IGameEvents[] m_handlers = owner.m_handlers;
        /// <summary>
        /// Starts before the first entry, so Current is valid only after MoveNext has returned
        /// true.
        /// </summary>
        private int m_index = -1;

        public readonly IGameEvents Current => m_handlers[m_index];
        public readonly ListenerEnumerator GetEnumerator() => this;

        public bool MoveNext()
        {
            while (++m_index < m_handlers.Length)
            {
                // While the array is still the same object nobody has joined or left, and the
                // search is skipped. Otherwise each entry is looked up again: if A removes B
                // during [A, B, C], the owner holds [A, C], so B is passed over and C is still
                // called. If A adds D instead, the walk ends after C, because D isn't in the
                // captured array.
                if (owner.m_handlers == m_handlers || Array.IndexOf(owner.m_handlers, m_handlers[m_index]) >= 0)
                {
                    return true;
                }
            }

            return false;
        }
    }
}
