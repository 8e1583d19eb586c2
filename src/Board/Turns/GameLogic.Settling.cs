namespace Plumora.Board;

/// <summary>Matching, moving, falling and refilling, step by step until nothing happens any more.</summary>
public abstract partial class GameLogic
{
    // Far beyond the longest cascade of a playable level. Portals can send pieces round for ever.
    private const int MaxSettleSteps = 10000;

    // For each time offset but the last the pieces that take a step then, by their place among the current ones.
    private readonly List<int>[] m_earlySteps =
        [.. Enumerable.Range(1, TileObject.MAX_TIME_OFFSET - 1).Select(static _ => new List<int>())];

    private readonly List<TileObject> m_currentTileObjects = [];
    private int m_objectUpdateCounter;
    private int m_objectUpdateTimeOffset;
    private int m_settleSteps;

    // The number of the last event before the board came to rest, and how many draws a cascade takes there.
    private int m_lastEventBeforeRest = -1;
    private int m_drawsAtRest;

    /// <summary>One settle step; false when nothing happened any more.</summary>
    public virtual bool UpdateMatchCascade()
    {
        int eventsBefore = GameEvents.Count;
        if (UpdateTileObjects())
        {
            return true;
        }

        // Most states of a turn find a board at rest on which nothing has happened since. Only the draws count there.
        if (GameEvents.Count == m_lastEventBeforeRest)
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
        m_lastEventBeforeRest = eventsBefore;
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
        ScheduleEarlySteps(tileObjects);
        bool isMoving = false;
        for (m_objectUpdateTimeOffset = 1; m_objectUpdateTimeOffset < TileObject.MAX_TIME_OFFSET; m_objectUpdateTimeOffset++)
        {
            var steps = m_earlySteps[m_objectUpdateTimeOffset - 1];
            foreach (int index in steps)
            {
                isMoving |= UpdateTileObject(tileObjects[index]);
            }

            steps.Clear();
        }

        foreach (var tileObject in tileObjects)
        {
            isMoving |= UpdateTileObject(tileObject);
        }

        m_objectUpdateTimeOffset++;
        IncrementObjectUpdateCounter();
        return isMoving;
    }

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

    /// <summary>All pieces take their last step at the last offset. Only fast ones have others before, and some may have none.</summary>
    private void ScheduleEarlySteps(List<TileObject> tileObjects)
    {
        for (int index = 0; index < tileObjects.Count; index++)
        {
            int count = Math.Min(tileObjects[index].UpdateCount, TileObject.MAX_TIME_OFFSET);
            for (int i = 1; i < count; i++)
            {
                m_earlySteps[i * TileObject.MAX_TIME_OFFSET / count - 1].Add(index);
            }

            if (count < 1)
            {
                tileObjects.RemoveAt(index--);
            }
        }
    }

    private bool UpdatePostCascade()
    {
        var tileObjects = GetCurrentTileObjects();
        tileObjects.RemoveAll(static tileObject => tileObject.IsDisposed || !tileObject.HasPostCascadeStep);
        bool isChanged = false;
        foreach (var tileObject in tileObjects)
        {
            if (!tileObject.IsDisposed)
            {
                isChanged |= tileObject.UpdatePostCascade(this);
            }
        }

        return isChanged;
    }

    // The pieces as they are now, in a list that no piece touches: they make and remove others during their turns.
    private List<TileObject> GetCurrentTileObjects()
    {
        m_grid.GetTileObjects(m_currentTileObjects);
        return m_currentTileObjects;
    }
}
