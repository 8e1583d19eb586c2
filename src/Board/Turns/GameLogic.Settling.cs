namespace Plumora.Board;

/// <summary>Matching, moving, falling and refilling, step by step until nothing happens any more.</summary>
public abstract partial class GameLogic
{
    // Far beyond the longest cascade of a playable level. Portals can send pieces round for ever.
    private const int MaxSettleSteps = 10000;

    private TileObject[] m_currentTileObjects = [];
    private int m_objectUpdateCounter;
    private int m_objectUpdateTimeOffset;
    private int m_settleSteps;

    // How many events there had been when the board came to rest, and how many draws a cascade takes there.
    private int m_eventCountAtRest = -1;
    private int m_drawsAtRest;

    /// <summary>One settle step; false when nothing happened any more.</summary>
    public virtual bool UpdateMatchCascade()
    {
        int eventCount = GameEvents.Count;
        if (eventCount == m_eventCountAtRest ? LetTileObjectsRest() : UpdateTileObjects())
        {
            return true;
        }

        // Most states of a turn find a board at rest on which nothing has happened since. Only its draws have to be made.
        if (GameEvents.Count == m_eventCountAtRest)
        {
            m_random.SkipInts(m_drawsAtRest);
            return false;
        }

        int drawsBefore = m_random.NextDebugCounter;
        if (m_cascadeLogic.UpdateCascades(m_grid) || (m_isInitialized && UpdatePostCascade()))
        {
            return true;
        }

        m_drawsAtRest = m_random.NextDebugCounter - drawsBefore;
        m_eventCountAtRest = eventCount;
        return false;
    }

    private bool Settle()
    {
        if (m_settleSteps > MaxSettleSteps)
        {
            return false;
        }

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

    /// <summary>One object pass: every piece takes its steps, spread evenly over the time offsets. True while one moves.</summary>
    private bool UpdateTileObjects()
    {
        m_grid.UpdateStacks();
        var tileObjects = GetCurrentTileObjects();
        bool isMoving = TakeEarlySteps(tileObjects);
        return TakeLastSteps(tileObjects) || isMoving;
    }

    /// <summary>The same for a board at rest: no piece has gone, and none is fast.</summary>
    private bool LetTileObjectsRest() => TakeLastSteps(GetCurrentTileObjects());

    private bool TakeLastSteps(ReadOnlySpan<TileObject> tileObjects)
    {
        bool isMoving = false;
        m_objectUpdateTimeOffset = TileObject.MAX_TIME_OFFSET;
        foreach (var tileObject in tileObjects)
        {
            isMoving |= !tileObject.RestOn() && tileObject.UpdateCount > 0 && UpdateTileObject(tileObject);
        }

        m_objectUpdateTimeOffset++;
        IncrementObjectUpdateCounter();
        return isMoving;
    }

    /// <summary>All pieces take their last step at the last offset. Only fast ones have others before.</summary>
    private bool TakeEarlySteps(ReadOnlySpan<TileObject> tileObjects)
    {
        int most = 1;
        foreach (var tileObject in tileObjects)
        {
            most = Math.Max(most, tileObject.UpdateCount);
        }

        bool isMoving = false;
        for (m_objectUpdateTimeOffset = 1; most > 1 && m_objectUpdateTimeOffset < TileObject.MAX_TIME_OFFSET; m_objectUpdateTimeOffset++)
        {
            foreach (var tileObject in tileObjects)
            {
                int count = Math.Min(tileObject.UpdateCount, TileObject.MAX_TIME_OFFSET);
                bool isDue = CountStepsBefore(m_objectUpdateTimeOffset, count) < CountStepsBefore(m_objectUpdateTimeOffset + 1, count);
                isMoving |= isDue && UpdateTileObject(tileObject);
            }
        }

        return isMoving;
    }

    private static int CountStepsBefore(int timeOffset, int count) =>
        (timeOffset * count + TileObject.MAX_TIME_OFFSET - 1) / TileObject.MAX_TIME_OFFSET;

    /// <summary>One step; true when the piece goes on moving.</summary>
    private bool UpdateTileObject(TileObject tileObject)
    {
        if (tileObject.IsDisposed)
        {
            return false;
        }

        tileObject.Update(this, m_objectUpdateTimeOffset);
        return !tileObject.IsResting;
    }

    private bool UpdatePostCascade()
    {
        int count = 0;
        var tileObjects = GetCurrentTileObjects();
        foreach (var tileObject in tileObjects)
        {
            if (!tileObject.IsDisposed && tileObject.HasPostCascadeStep)
            {
                tileObjects[count++] = tileObject;
            }
        }

        bool isChanged = false;
        foreach (var tileObject in tileObjects[..count])
        {
            if (!tileObject.IsDisposed)
            {
                isChanged |= tileObject.UpdatePostCascade(this);
            }
        }

        return isChanged;
    }

    // The pieces as they are now, in a list that no piece touches: they make and remove others during their turns.
    private Span<TileObject> GetCurrentTileObjects()
    {
        var tileObjects = m_grid.LiveTileObjects;
        if (m_currentTileObjects.Length < tileObjects.Length)
        {
            m_currentTileObjects = new TileObject[2 * tileObjects.Length];
        }

        tileObjects.CopyTo(m_currentTileObjects);
        return m_currentTileObjects.AsSpan(0, tileObjects.Length);
    }
}
