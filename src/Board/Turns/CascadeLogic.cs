using System.Numerics;

namespace Plumora.Board;

/// <summary>
/// Makes the board fall and refill, one playable cell a step. A piece is registered in its new cell at once and travels
/// there in the next object pass, whatever the distance.
/// </summary>
public partial class CascadeLogic
{
    private readonly IGridFeeder m_gridFeeder;
    private readonly ITileObjectFactory m_tileObjectFactory;
    private readonly GameRandom m_random;

    // The cells whose piece was set moving in this step, and their number. No piece moves twice in one step.
    private bool[] m_cascadeUpdated = [];
    private int m_updateCount;

    // Pieces met since the last draw that have nowhere to go.
    private int m_heldCount;

    public CascadeLogic(IGridFeeder gridFeeder, ITileObjectFactory tileObjectFactory, GameRandom random)
    {
        m_gridFeeder = gridFeeder;
        m_tileObjectFactory = tileObjectFactory;
        m_random = random;
    }

    /// <summary>Pieces fall towards row 0.</summary>
    public int CascadeDirection => -1;

    public bool CascadeAllHeights { get; set; }
    public int GetCascadeStart(GameGrid grid) => (CascadeDirection + 1) / 2 * (grid.Height - 1);
    public int GetCascadeEnd(GameGrid grid) => (1 - CascadeDirection) / 2 * (grid.Height - 1);

    /// <summary>One step; true while some piece moves or was made.</summary>
    public bool UpdateCascades(GameGrid grid)
    {
        if (m_cascadeUpdated.Length != grid.Tiles.Length)
        {
            m_cascadeUpdated = new bool[grid.Tiles.Length];
        }

        Array.Clear(m_cascadeUpdated);
        m_updateCount = 0;
        bool isActive = false;

        // What leaves a portal may free the cells that were handled before it, so the pass repeats.
        for (int pass = 0; pass <= grid.PortalEndCount; pass++)
        {
            int countBefore = m_updateCount;
            for (int y = GetCascadeStart(grid); y <= GetCascadeEnd(grid); y++)
            {
                isActive |= UpdateCascedesHorizontalLine(grid, y, grid.HasPortalOnMap);
            }

            if (m_updateCount == countBefore)
            {
                break;
            }
        }

        return FeedTiles(grid) || isActive;
    }

    public virtual bool UpdateCascedesHorizontalLine(GameGrid grid, int y, bool checkPortal)
    {
        bool isActive = false;
        var tiles = grid.Tiles.Slice(y * grid.Width, grid.Width);
        ulong held = grid.Survey.GetHeldCells(y);
        for (ulong others = grid.Survey.GetFilledCells(y) & ~held; others != 0; others &= others - 1)
        {
            int x = BitOperations.TrailingZeroCount(others);
            ulong heldBefore = held & ((1UL << x) - 1);
            held ^= heldBefore;
            m_heldCount += BitOperations.PopCount(heldBefore);
            isActive |= UpdateTileCascade(grid, tiles[x], checkPortal);
        }

        m_heldCount += BitOperations.PopCount(held);
        DrawForHeld();
        return isActive;
    }

    /// <summary>The same for a single cell.</summary>
    public bool UpdateTileCascade(GameGrid grid, int x, int y, bool checkPortal)
    {
        bool isMoving = grid.GetTileInternal(x, y) is { } tile && UpdateTileCascade(grid, tile, checkPortal);
        DrawForHeld();
        return isMoving;
    }

    private bool UpdateTileCascade(GameGrid grid, GridTile tile, bool checkPortal)
    {
        var tileObject = tile.GetTopTileObject();
        if (tileObject is not { CanCascade: true } || (tileObject.Z != 0 && !CascadeAllHeights))
        {
            return false;
        }

        if (IsHeld(grid, tileObject, tile))
        {
            // Others can change their mind about falling without a word.
            grid.Survey.SetQuiet(tile, tileObject.IsMatchable);
            m_heldCount++;
            return false;
        }

        DrawForHeld();
        if (!m_cascadeUpdated[tile.X + tile.Y * grid.Width])
        {
            SetFalling(grid, tileObject, checkPortal);
            if (!tileObject.IsResting)
            {
                MarkUpdated(grid, tileObject);
            }
        }

        return !tileObject.IsResting;
    }

    /// <summary>The next playable row from y downwards in all columns of a piece of that width, or -1.</summary>
    public int GetFreeTileY(GameGrid grid, int x, int y, int z, int width)
    {
        bool allowMovement = width == 1 || grid.AllowMultiTileObjectOnStreams;
        int free = GetFreeTileY(grid, x, y, z, allowMovement);
        for (int column = x + 1; column < x + width && free >= 0; column++)
        {
            if (GetFreeTileY(grid, column, y, z, allowMovement) != free)
            {
                return -1;
            }
        }

        return free;
    }

    public int GetFreeTileY(GameGrid grid, int x, int y, int z, bool allowMovement)
    {
        if (!grid.IsInGrid(x, y))
        {
            return -1;
        }

        for (int row = y; row >= 0; row--)
        {
            var tile = grid.GetTileInternal(x, row)!;
            if (tile.GetTileObject(z) != null
                || !tile.IsActive
                || GridTile.IsSpawner(tile.TileType)
                || tile.StaticHeight != z
                || (!allowMovement && grid.HasTileMovement(x, row)))
            {
                return -1;
            }

            if (tile.IsInteractive)
            {
                return row;
            }
        }

        return -1;
    }

    public void MoveTileObjectOnTop(GameGrid grid, TileObject? tileObject, int targetX, int targetY)
    {
        if (tileObject != null)
        {
            grid.SwitchTileObjects(tileObject.TileX, tileObject.TileY, targetX, targetY, tileObject.Z, false, true, TileObject.MoveReasons.Cascading);
        }
    }

    /// <summary>A resting piece with nothing open below it, neither straight nor aside. On most boards that is nearly every one.</summary>
    private static bool IsHeld(GameGrid grid, TileObject tileObject, GridTile tile) =>
        !grid.Survey.IsOpenBelow(tile.X, tile.Y)
        && tileObject is { Z: 0, IsSingleTile: true, IsResting: true }
        && tileObject.Y == tile.Y
        && tile.TileSubType != GridTile.SubType.PortalBottomStart;

    /// <summary>A piece that can't fall draws a side to slide to. Where no side is open, only the draw itself counts.</summary>
    private void DrawForHeld()
    {
        m_random.SkipInts(m_heldCount);
        m_heldCount = 0;
    }

    /// <summary>Down through a portal, straight down or aside. A large piece moves as a whole, whichever of its cells is met.</summary>
    private void SetFalling(GameGrid grid, TileObject tileObject, bool checkPortal)
    {
        if ((checkPortal && TryFallThroughPortal(grid, tileObject)) || TryFall(grid, tileObject, tileObject.TileX, tileObject.Y - 1))
        {
            return;
        }

        if (tileObject.Y > tileObject.TileY)
        {
            tileObject.SpeedY = CascadeDirection;
        }
        else if (tileObject.IsSingleTile && !TrySlide(grid, tileObject))
        {
            tileObject.SpeedY = 0;
        }
    }

    private bool TryFallThroughPortal(GameGrid grid, TileObject tileObject) =>
        grid.GetPortalEnd(tileObject.TileX, tileObject.TileY) is { } end && TryFall(grid, tileObject, end.X, end.Y);

    private bool TryFall(GameGrid grid, TileObject tileObject, int x, int fromY)
    {
        int y = GetFreeTileY(grid, x, fromY, tileObject.Z, tileObject.Width);
        if (y < 0)
        {
            return false;
        }

        MoveTileObjectOnTop(grid, tileObject, x, y);
        return true;
    }

    private bool TrySlide(GameGrid grid, TileObject tileObject)
    {
        // Drawn for every piece that can't fall, also when it has nowhere to slide.
        int firstSide = m_random.NextInt() >= 0 ? 1 : -1;
        return MoveTopObjectToNeighbourColumn(grid, tileObject, firstSide)
            || MoveTopObjectToNeighbourColumn(grid, tileObject, -firstSide);
    }

    private void MarkUpdated(GameGrid grid, TileObject tileObject)
    {
        for (int row = tileObject.TileY; row < tileObject.TileY + tileObject.Height; row++)
        {
            for (int column = tileObject.TileX; column < tileObject.TileX + tileObject.Width; column++)
            {
                m_cascadeUpdated[column + row * grid.Width] = true;
                m_updateCount++;
            }
        }
    }
}
