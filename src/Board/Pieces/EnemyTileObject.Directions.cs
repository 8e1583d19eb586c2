/*
 * Chooses an enemy's next step. A predefined move wins; otherwise the enemy aims for the closest
 * cell in a straight line from a hero, and takes a random open direction if that way is closed.
 * GetCoveredByHeroesArea marks those lines, GetClosestTile searches the marks, and IsDirectionOpen
 * tests the four neighbours. The two arrays are kept between calls and refilled each time, so
 * their content is valid only within one call of GetMoveDirection.
 */
namespace Plumora.Board;

/// <summary>Where an enemy steps next. Directions count from left clockwise: left 0, up 1, right 2, down 3.</summary>
public partial class EnemyTileObject
{
    /// <summary>
    /// Search radius, counted in horizontal plus vertical steps.
    /// </summary>
    private const int FarthestCoveredCell = 8;

    protected static readonly int[] s_directionX = [-1, 0, 1, 0];
    /// <summary>
    /// Indexed by direction together with s_directionX, so y grows upwards: direction 1 is (0, 1).
    /// </summary>
    protected static readonly int[] s_directionY = [0, 1, 0, -1];

    private readonly bool[] m_directionEnabled = new bool[4];
    /// <summary>
    /// One flag per cell, stored row by row: on a grid 9 wide, cell (4, 2) is at 4 + 2 * 9 = 22.
    /// </summary>
    private bool[] m_coveredCells = [];

    /// <summary>The next step's direction, or -1 to stay.</summary>
    public virtual int GetMoveDirection(IGameLogic gameLogic)
    {
        if (gameLogic is CrumbixGameLogic { IsPredefinedEnemyMoveAvailable: true } crumbixGameLogic)
        {
            // A predefined move is returned without testing whether the direction is open.
            return GetPredefinedDirection(crumbixGameLogic);
        }

        int suicidalDirection = GetSuicidalMoveDirection(gameLogic);
        // No wanted direction means staying, even if neighbours are open; no random step is tried.
        if (suicidalDirection == -1)
        {
            return -1;
        }

        int openDirections = 0;
        for (int direction = 0; direction < m_directionEnabled.Length; direction++)
        {
            // All four are tested before choosing, because the random pick needs the number of
            // open ones.
            m_directionEnabled[direction] = IsDirectionOpen(gameLogic.Grid, direction);
            openDirections += m_directionEnabled[direction] ? 1 : 0;
        }

        if (m_directionEnabled[suicidalDirection])
        {
            return suicidalDirection;
        }

        return openDirections == 0 ? -1 : GetOpenDirection(gameLogic.Random.NextInt(openDirections));
    }

    /// <summary>Towards the closest cell in a bird's line of fire.</summary>
    public virtual int GetSuicidalMoveDirection(IGameLogic gameLogic)
    {
        var closest = GetClosestTile(gameLogic.Grid, GetCoveredByHeroesArea(gameLogic.Grid));
        // Horizontal distance is closed first: from (4, 4) towards (3, 5) the answer is 0, left,
        // and up comes only once the columns agree.
        if (closest.x != m_tileX)
        {
            return closest.x < m_tileX ? 0 : 2;
        }

        if (closest.y != m_tileY)
        {
            return closest.y < m_tileY ? 3 : 1;
        }

        // Reached only when the enemy is at (0, 0) and no line is in reach, since the search never
        // returns the enemy's own cell.
        return -1;
    }

    private static int GetPredefinedDirection(CrumbixGameLogic gameLogic)
    {
        int direction = gameLogic.GetNextPredefinedEnemyMove();
        if (direction is >= -1 and <= 3)
        {
            return direction;
        }

        // A value outside -1 to 3 would index past the direction tables, so it is logged and
        // replaced by staying.
        Log.Error($"EnemyTileObject :: {direction} is no enemy move, the enemy stays");
        return -1;
    }

    private int GetOpenDirection(int index)
    {
        for (int direction = 0; direction < m_directionEnabled.Length; direction++)
        {
            // Only open directions use up the index: with 1 and 3 open and index 1, direction 1
            // lowers it to 0 and 3 is returned.
            if (m_directionEnabled[direction] && index-- == 0)
            {
                return direction;
            }
        }

        return -1;
    }

    private bool IsDirectionOpen(GameGrid grid, int direction)
    {
        int x = m_x + s_directionX[direction];
        int y = m_y + s_directionY[direction];
        if (!grid.IsValidTargetForSwitching(x, y, m_z, this, false, !IsSingleTile, IsWaterTolerant))
        {
            return false;
        }

        // The first fitting case decides. A matchable piece above layer 0 closes the way, as does
        // a static piece with health -1. Another enemy is a swap, so it must be allowed to move
        // and this enemy's cell must be valid for it too.
        return grid.GetTopTileObject(x, y) switch
        {
            null => true,
            { IsMatchable: true, Z: > 0 } => false,
            { TileObjectType: Type.StaticFlower or Type.BombNest } => false,
            { IsStatic: true, Health: -1 } => false,
            EnemyTileObject enemy => enemy.IsMovementAllowed
                && grid.IsValidTargetForSwitching(m_x, m_y, m_z, enemy, false, !enemy.IsSingleTile, enemy.IsWaterTolerant),
            _ => true,
        };
    }

    private bool[] GetCoveredByHeroesArea(GameGrid grid)
    {
        int cellCount = grid.Width * grid.Height;
        // The array is replaced only when the cell count changes; otherwise old marks are wiped,
        // or lines of heroes that have moved would linger.
        if (m_coveredCells.Length != cellCount)
        {
            m_coveredCells = new bool[cellCount];
        }
        else
        {
            Array.Clear(m_coveredCells);
        }

        foreach (var tileObject in grid.LiveTileObjects)
        {
            if (tileObject.IsHero)
            {
                MarkLine(grid, tileObject, 0, 1);
                MarkLine(grid, tileObject, 0, -1);
                MarkLine(grid, tileObject, -1, 0);
                MarkLine(grid, tileObject, 1, 0);
            }
        }

        return m_coveredCells;
    }

    private void MarkLine(GameGrid grid, TileObject hero, int dx, int dy)
    {
        // Starts on the hero's own cell, so that cell is marked too if it can be passed; if not,
        // nothing is marked. There is no bounds check here: the loop relies on CanMoveThrough
        // turning false at the edge.
        for (int x = hero.TileX, y = hero.TileY; grid.CanMoveThrough(x, y, 0); x += dx, y += dy)
        {
            m_coveredCells[x + (y * grid.Width)] = true;
        }
    }

    // Rings of growing distance. Without a line of fire in reach the enemy heads for the corner (0, 0).
    private IntVec2 GetClosestTile(GameGrid grid, bool[] coveredCells)
    {
        // Starting at 1 leaves out the enemy's own cell, so an enemy already in a line still heads
        // for another covered cell. Within a ring, the first hit in scan order wins.
        for (int ring = 1; ring <= FarthestCoveredCell; ring++)
        {
            // Walks two opposite sides of the diamond, corners included. For ring 2 the offsets
            // are (-2, 0), (2, 0), (-1, -1), (1, 1), (0, -2) and (0, 2).
            for (int i = 0; i <= ring; i++)
            {
                if (IsCovered(grid, coveredCells, m_tileX - ring + i, m_tileY - i))
                {
                    return new IntVec2(m_tileX - ring + i, m_tileY - i);
                }

                if (IsCovered(grid, coveredCells, m_tileX + ring - i, m_tileY + i))
                {
                    return new IntVec2(m_tileX + ring - i, m_tileY + i);
                }
            }

            // The other two sides without the corners, which are already done: ring 2 adds (-1, 1)
            // and (1, -1), making 8 cells.
            for (int i = 1; i < ring; i++)
            {
                if (IsCovered(grid, coveredCells, m_tileX - i, m_tileY + ring - i))
                {
                    return new IntVec2(m_tileX - i, m_tileY + ring - i);
                }

                if (IsCovered(grid, coveredCells, m_tileX + ring - i, m_tileY - i))
                {
                    return new IntVec2(m_tileX + ring - i, m_tileY - i);
                }
            }
        }

        return IntVec2.Zero;
    }

    /// <summary>
    /// The bounds test must come first: x = -1 would otherwise read a cell of the row below or fall
    /// outside the array.
    /// </summary>
    private static bool IsCovered(GameGrid grid, bool[] coveredCells, int x, int y) =>
        grid.IsInGrid(x, y) && coveredCells[x + (y * grid.Width)];
}
