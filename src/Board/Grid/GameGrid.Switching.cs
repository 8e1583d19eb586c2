/*
 * Moves a piece to another cell and exchanges it with what is there. SwitchTileObjects checks the
 * target, gathers the displaced pieces in m_tempTileObjectList, sets the mover down, and has
 * PlaceDisplaced fill the cells that it left. In between, the displaced pieces are parked beside
 * the board, so each way out must put them back or throw. A small piece that glides into an empty
 * cell can skip the parking. SetMotion comes after a piece is placed, because it works from the
 * old and the new cell.
 */
namespace Plumora.Board;

public partial class GameGrid
{
    /// <summary>
    /// Filled by CollectDisplaced and used up within the same switch. The order of its entries
    /// decides which piece gets which freed cell.
    /// </summary>
    private readonly List<TileObject> m_tempTileObjectList = [];

    /// <summary>
    /// Moves a piece to another cell and puts what stood there into its place. Smooth pieces travel there in the next
    /// object pass; the others are there at once.
    /// </summary>
    public bool SwitchTileObjects(int sourceX, int sourceY, int targetX, int targetY, int z, bool allowPitTarget, bool smoothSwitch, TileObject.MoveReasons moveReason)
    {
        if (sourceX == targetX && sourceY == targetY)
        {
            return false;
        }

        var mover = GetTileObject(sourceX, sourceY, z);
        // The pattern also refuses an empty source cell, where mover is null.
        if (mover is not { CanMove: true }
            || !IsValidTargetForSwitching(targetX, targetY, z, mover, allowPitTarget, true, true))
        {
            return false;
        }

        // Nearly every move is a fall into an empty cell, for which nothing has to wait beside the board. Pieces that wait
        // there already would be counted anew at each move, so they keep the long way.
        if (smoothSwitch && mover.IsSingleTile && GetTileObjectCount(targetX, targetY) == 0 && m_nullTile.TileObjectCount == 0)
        {
            // The piece stays live and just changes cells, so neither the live list nor m_nullTile
            // has to be touched. The target check above has shown that the new cell exists.
            GetTileInternal(mover.TileX, mover.TileY)!.RemoveTileObject(mover);
            GetTileInternal(targetX, targetY)!.AddTileObject(mover, AllowMultiTileObjectOnStreams);
            mover.MoveReason = moveReason;
            SetMotion(mover, true);
            return true;
        }

        if (IsExchangeBlocked(mover, targetX, targetY, z))
        {
            return false;
        }

        // A large piece can be taken by any of its cells; it moves from its own.
        int fromX = mover.TileX;
        int fromY = mover.TileY;
        CollectDisplaced(mover, targetX, targetY, z);
        // The mover must be parked too, since AddTileObject takes a live piece only from
        // m_nullTile.
        RemoveTileObject(mover);
        if (!AddTileObject(targetX, targetY, z, mover))
        {
            // Rolls back with the mover first, then each displaced piece by its PreviousTileX and
            // PreviousTileY, which must still name the cell it was taken from.
            AddTileObject(fromX, fromY, z, mover);
            foreach (var displaced in m_tempTileObjectList)
            {
                if (!AddTileObject(displaced.PreviousTileX, displaced.PreviousTileY, z, displaced))
                {
                    throw new InvalidOperationException("Failed to add tile object back when cancelling switching positions! Blame Orvik");
                }
            }

            return false;
        }

        mover.MoveReason = moveReason;
        SetMotion(mover, smoothSwitch);
        // Must follow the placing of the mover, whose new TileX and TileY show which of its old
        // cells are still covered.
        PlaceDisplaced(mover, fromX, fromY, z, smoothSwitch, moveReason);
        return true;
    }

    /// <summary>
    /// Stays on the piece's own layer, refuses pits and moves smoothly. A null piece gives false.
    /// </summary>
    public bool MoveTileObject(TileObject? tileObject, int targetX, int targetY, TileObject.MoveReasons moveReason) =>
        tileObject != null
        && SwitchTileObjects(tileObject.TileX, tileObject.TileY, targetX, targetY, tileObject.Z, false, true, moveReason);

    public bool IsValidTargetForSwitching(int targetX, int targetY, int z, TileObject tileObject, bool allowPitTarget, bool allowEmptyTarget, bool allowWaterTarget)
    {
        if (tileObject.IsSingleTile)
        {
            return IsValidTargetTile(targetX, targetY, z, tileObject, allowPitTarget, allowEmptyTarget, allowWaterTarget);
        }

        // Large pieces can switch on the bottom layer only, and one bad cell under them refuses
        // the whole move.
        if (z != 0)
        {
            return false;
        }

        for (int row = targetY; row < targetY + tileObject.Height; row++)
        {
            for (int column = targetX; column < targetX + tileObject.Width; column++)
            {
                if (!IsValidTargetTile(column, row, 0, tileObject, allowPitTarget, allowEmptyTarget, allowWaterTarget))
                {
                    return false;
                }
            }
        }

        return true;
    }

    public bool IsValidTargetTile(int x, int y, int z, TileObject tileObject, bool allowPitTarget, bool allowEmptyTarget, bool allowWaterTarget)
    {
        // A z of 0 or more must equal the tile's StaticHeight, so with a height of 0 layer 1 is
        // refused. A negative z skips this test.
        if (GetTileInternal(x, y) is not { } tile || (z >= 0 && z != tile.StaticHeight))
        {
            return false;
        }

        var type = tile.TileType;
        // An interactive tile fails only as unwanted water; any other tile passes only as a pit,
        // and only if pits are allowed.
        bool isAllowedKind = tile.IsInteractive
            ? allowWaterTarget || !GridTile.IsWaterOrWaterVortex(type)
            : allowPitTarget && GridTile.IsPit(type);
        if (!isAllowedKind || (!tileObject.IsSingleTile && !AllowMultiTileObjectOnStreams && HasTileMovement(x, y)))
        {
            return false;
        }

        var occupant = tile.GetTileObject(z);
        if (occupant == null)
        {
            // allowEmptyTarget counts on layer 0 only; on any other layer an empty place is
            // accepted.
            return z != 0 || allowEmptyTarget;
        }

        // A large piece that shifts by one cell meets itself, which is fine. Anyone else there has
        // to change places, so it must be small and able to move.
        return occupant == tileObject || (occupant.IsSingleTile && occupant.CanMove);
    }

    /// <summary>Every cell that the piece would cover exists.</summary>
    public bool IsValidTargetForInserting(int targetX, int targetY, int z, TileObject tileObject) =>
        IsInGrid(targetX, targetY) && IsInGrid(targetX + tileObject.Width - 1, targetY + tileObject.Height - 1);

    /// <summary>
    /// A blocking piece on top of one that leaves would sink to its layer and keep the newcomer out: who changes places
    /// with it, or the large piece itself in a cell that it goes on covering. Such a switch is refused before anything moves.
    /// </summary>
    private bool IsExchangeBlocked(TileObject mover, int targetX, int targetY, int z)
    {
        for (int row = 0; row < mover.Height; row++)
        {
            for (int column = 0; column < mover.Width; column++)
            {
                // Looks above the target cell on the mover's behalf and, at the same offset, above
                // the mover's cell on the occupant's behalf. An empty target cell is passed over.
                var occupant = GetTileObject(targetX + column, targetY + row, z);
                if (occupant != null
                    && (IsBlockedFromAbove(targetX + column, targetY + row, z, mover)
                        || (occupant != mover && IsBlockedFromAbove(mover.TileX + column, mover.TileY + row, z, occupant))))
                {
                    return true;
                }
            }
        }

        return false;
    }

    /// <summary>
    /// Asks only the piece directly above, which may block everything that moves or just this
    /// newcomer.
    /// </summary>
    private bool IsBlockedFromAbove(int x, int y, int z, TileObject newcomer) =>
        GetTileObject(x, y, z + 1) is { } above && (above.BlocksMovingObjects || above.BlocksMovingObject(newcomer));

    private void CollectDisplaced(TileObject mover, int targetX, int targetY, int z)
    {
        m_tempTileObjectList.Clear();
        for (int row = targetY; row < targetY + mover.Height; row++)
        {
            for (int column = targetX; column < targetX + mover.Width; column++)
            {
                var occupant = GetTileObject(column, row, z);
                // A large mover can overlap its own target, so it must not be gathered as
                // displaced. The others are small, as IsValidTargetTile demands, so none turns up
                // twice.
                if (occupant != null && occupant != mover && RemoveTileObject(occupant) != null)
                {
                    m_tempTileObjectList.Add(occupant);
                }
            }
        }
    }

    private void PlaceDisplaced(TileObject mover, int fromX, int fromY, int z, bool smoothSwitch, TileObject.MoveReasons moveReason)
    {
        int next = 0;
        for (int row = fromY; row < fromY + mover.Height; row++)
        {
            for (int column = fromX; column < fromX + mover.Width && next < m_tempTileObjectList.Count; column++)
            {
                // When a 2 by 2 mover goes from (3, 1) to (4, 1), it still covers column 4, so the
                // pieces from (5, 1) and (5, 2) go to (3, 1) and (3, 2).
                bool isStillCovered = column >= mover.TileX && column < mover.TileX + mover.Width
                    && row >= mover.TileY && row < mover.TileY + mover.Height;
                if (isStillCovered)
                {
                    continue;
                }

                var displaced = m_tempTileObjectList[next++];
                displaced.MoveReason = GetDisplacedMoveReason(moveReason, displaced.MoveReason);
                if (!AddTileObject(column, row, z, displaced))
                {
                    throw new InvalidOperationException("Failed to add tile object back when switching positions! Blame Orvik");
                }

                SetMotion(displaced, smoothSwitch);
            }
        }
    }

    /// <summary>
    /// Whoever makes way for a self-moving piece counts as moved by an enemy. If the mover was
    /// itself moved by an enemy or is a launching or jumping hero, the displaced piece keeps its
    /// earlier reason; otherwise it takes over the mover's.
    /// </summary>
    private static TileObject.MoveReasons GetDisplacedMoveReason(TileObject.MoveReasons moverReason, TileObject.MoveReasons ownReason) =>
        moverReason switch
        {
            TileObject.MoveReasons.SelfMoved => TileObject.MoveReasons.MovedByEnemy,
            TileObject.MoveReasons.MovedByEnemy or TileObject.MoveReasons.HeroLaunching or TileObject.MoveReasons.HeroJumping => ownReason,
            _ => moverReason,
        };

    private static void SetMotion(TileObject tileObject, bool smoothSwitch)
    {
        if (smoothSwitch)
        {
            // Puts the piece back at its old cell with the whole way as its speed: from (2, 5) to
            // (2, 4) it starts at (2, 5) with speed (0, -1).
            tileObject.X = tileObject.PreviousTileX;
            tileObject.Y = tileObject.PreviousTileY;
            tileObject.SpeedX = tileObject.TileX - tileObject.PreviousTileX;
            tileObject.SpeedY = tileObject.TileY - tileObject.PreviousTileY;
            tileObject.ResetRest();
        }
        else
        {
            // Position and cell agree at once, so there is no way to travel; the speed is left as
            // it was.
            tileObject.X = tileObject.TileX;
            tileObject.Y = tileObject.TileY;
        }
    }
}
