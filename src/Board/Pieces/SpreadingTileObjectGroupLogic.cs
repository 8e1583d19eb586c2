/*
 * Grows a kind of piece by at most one each turn. UpdateTurn starts from a random piece and tries
 * the neighbours of each until one takes; with no pieces left it may seed a random cell instead.
 * Every path ends in SpreadToLocation, which tests the cell with CanSpreadToLocation and records
 * the new piece. Subclasses change the kind by overriding these two, and the turn hooks are empty
 * for them to fill.
 */
namespace Plumora.Board;

/// <summary>A kind that grows by one piece each turn, onto a cell beside one of its own.</summary>
public class SpreadingTileObjectGroupLogic : TileObjectGroupLogic
{
    // Up, down, right, left: the order of the direction draws.
    private static readonly int[] s_directionsX = [0, 0, 1, -1];
    private static readonly int[] s_directionsY = [1, -1, 0, 0];

    public override void UpdateTurn(IGameLogic gameLogic)
    {
        if (!m_isInitialized)
        {
            return;
        }

        // With no piece left, a new one is seeded only if the kind had pieces at the start and
        // m_previousCount is 0 too.
        if (m_tileObjects.Count > 0)
        {
            SpreadToNeighbours(gameLogic);
        }
        else if (m_initialCount > 0 && m_previousCount == 0)
        {
            SpreadToRandomLocation(gameLogic);
        }
    }

    public override void OnTurnStarted(IGameLogic gameLogic)
    {
    }

    public override void OnTurnEnded(IGameLogic gameLogic)
    {
    }

    public virtual bool SpreadToLocation(int x, int y, IGameLogic gameLogic)
    {
        // Tested here even if the caller has just done so, because a cell may have been chosen a
        // turn earlier.
        if (!CanSpreadToLocation(gameLogic.Grid, x, y))
        {
            return false;
        }

        m_tileObjects.Add(gameLogic.CreateTileObject(x, y, y, 0, m_tileObjectType));
        return true;
    }

    public bool SpreadToRandomNeighbour(TileObject tileObject, IGameLogic gameLogic) =>
        FindFreeNeighbour(tileObject, gameLogic) is { } cell && SpreadToLocation(cell.x, cell.y, gameLogic);

    /// <summary>The first cell beside a piece that can be spread to, starting in a random direction.</summary>
    internal IntVec2? FindFreeNeighbour(TileObject tileObject, IGameLogic gameLogic)
    {
        int start = gameLogic.Random.NextInt(s_directionsX.Length);
        for (int i = 0; i < s_directionsX.Length; i++)
        {
            // Wraps round so that each direction is tried once: a start of 2 gives right, left,
            // up, down.
            int direction = (start + i) % s_directionsX.Length;
            int x = tileObject.TileX + s_directionsX[direction];
            int y = tileObject.TileY + s_directionsY[direction];
            // A piece at the edge yields a cell off the board, such as x = -1, so an override of
            // CanSpreadToLocation must return false for it.
            if (CanSpreadToLocation(gameLogic.Grid, x, y))
            {
                return new IntVec2(x, y);
            }
        }

        return null;
    }

    protected virtual bool CanSpreadToLocation(GameGrid grid, int x, int y) =>
        grid.GetStaticHeight(x, y) == 0 && !grid.GetTileContainsObjectOfType(x, y, m_tileObjectType)
        && grid.GetIsInteractive(x, y);

    private void SpreadToNeighbours(IGameLogic gameLogic)
    {
        int count = m_tileObjects.Count;
        int start = gameLogic.Random.NextInt(count);
        for (int i = 0; i < count; i++)
        {
            // Returning at the first success keeps the growth to one piece, and the loop never
            // goes on over the list that has just grown.
            if (SpreadToRandomNeighbour(m_tileObjects[(start + i) % count], gameLogic))
            {
                return;
            }
        }
    }

    private void SpreadToRandomLocation(IGameLogic gameLogic)
    {
        int width = gameLogic.Grid.Width;
        int height = gameLogic.Grid.Height;
        int startX = gameLogic.Random.NextInt(width);
        int startY = gameLogic.Random.NextInt(height);
        for (int row = 0; row < height; row++)
        {
            for (int column = 0; column < width; column++)
            {
                // Wraps in both directions, so each cell is tried once and the search fails only
                // when none fits. With a width of 8 and startX 6, the columns go 6, 7, 0 and on to
                // 5.
                if (SpreadToLocation((startX + column) % width, (startY + row) % height, gameLogic))
                {
                    return;
                }
            }
        }
    }
}
