/*
 * Carries one piece that is linked to the turtle instead of being held by the grid. AddLuggage
 * sets up the link, UpdateTurn keeps the coordinates of the piece in step, and a hit without a
 * damager goes to the piece first. Die puts the piece back on the board, while OnDispose disposes
 * of it if it is still luggage. MakeMove also shifts a different piece that may stand on top of
 * the turtle in its cell.
 */
namespace Plumora.Board;

/// <summary>Swims, and carries a piece on its back. The piece stands in no cell until the turtle dies.</summary>
public class TurtleFlatTileObject(int x, int y, TileObject.Type type) : ArmoredEnemyTileObject(x, y, type, 2)
{
    private TileObject? m_luggage;

    public TileObject? Luggage => m_luggage;
    public override bool IsWaterTolerant => true;

    /// <summary>Takes a piece, already off the board, on the turtle's back.</summary>
    public void AddLuggage(TileObject luggage)
    {
        m_luggage = luggage;
        luggage.IsLuggage = true;
        luggage.Z = m_z + 1;
        luggage.Owner = this;
    }

    public override void UpdateTurn(IGameLogic gameLogic)
    {
        base.UpdateTurn(gameLogic);
        // The grid doesn't move the luggage, so its coordinates have to be copied from the turtle.
        if (m_luggage is { IsLuggage: true })
        {
            m_luggage.X = m_tileX;
            m_luggage.Y = m_tileY;
        }
    }

    public override void MakeMove(IGameLogic gameLogic)
    {
        int direction = GetMoveDirection(gameLogic);
        // A negative direction means no move; it would also be no valid index into the direction
        // tables.
        if (direction < 0)
        {
            return;
        }

        var grid = gameLogic.Grid;
        int targetX = m_tileX + s_directionX[direction];
        int targetY = m_tileY + s_directionY[direction];
        // MoveTop takes m_tileX and m_tileY as the cell being left, so it runs before the turtle
        // itself moves.
        if (grid.GetTopTileObject(m_tileX, m_tileY) is { } top && top != this)
        {
            MoveTop(grid, top, targetX, targetY);
        }

        // Goes ahead even if the piece on top had to stay behind.
        grid.MoveTileObject(this, targetX, targetY, MoveReasons.SelfMoved);
    }

    public override bool UpdatePostCascade(IGameLogic gameLogic) => false;

    /// <summary>
    /// With no damager the luggage shields the turtle, which loses nothing itself. A Fish with
    /// Health -1 gives no such shelter: the turtle takes that hit.
    /// </summary>
    public override void ApplyDamage(TileObject? damager, IGameLogic gameLogic, DisposeReasons reason)
    {
        if (damager is not null)
        {
            base.ApplyDamage(damager, gameLogic, reason);
        }
        else if (m_luggage is { IsDisposed: false } and not { TileObjectType: Type.Fish, Health: -1 })
        {
            m_luggage.ApplyDamage(null, gameLogic, DisposeReasons.Unknown);
        }
        else
        {
            TakeHit(gameLogic);
        }
    }

    public override void Die(IGameLogic gameLogic, TileObject? damager)
    {
        // The drop clears IsLuggage before the base class handles the death, so OnDispose then
        // leaves the piece alone.
        if (m_luggage is { IsDisposed: false, IsLuggage: true })
        {
            DropLuggage(m_luggage, gameLogic.Grid);
        }

        base.Die(gameLogic, damager);
    }

    /// <summary>A turtle that is swept away, or goes in any other way without dying, takes its piece along.</summary>
    public override void OnDispose()
    {
        base.OnDispose();
        if (m_luggage is { IsDisposed: false, IsLuggage: true })
        {
            m_luggage.Dispose(m_disposeReason);
        }
    }

    private void MoveTop(GameGrid grid, TileObject top, int targetX, int targetY)
    {
        // The speed is the step in cells: from (4, 2) to (5, 2) it is (1, 0).
        top.SpeedX = targetX - m_tileX;
        top.SpeedY = targetY - m_tileY;
        grid.RemoveTileObject(top);
        if (!grid.AddTileObject(targetX, targetY, top))
        {
            // An authored move may point at a cell that takes nothing.
            top.SpeedX = 0;
            // The piece goes back to its old cell, so it must not keep the speed of a step it
            // didn't make.
            top.SpeedY = 0;
            grid.AddTileObject(m_tileX, m_tileY, top);
        }
    }

    /// <summary>
    /// Undoes the link made by AddLuggage, and sets the coordinates to the turtle's cell before the
    /// grid takes the piece.
    /// </summary>
    private void DropLuggage(TileObject luggage, GameGrid grid)
    {
        luggage.IsLuggage = false;
        luggage.Owner = null;
        luggage.X = m_tileX;
        luggage.Y = m_tileY;
        grid.AddTileObject(m_tileX, m_tileY, luggage);
        GameEvents.Handler.TileObjectChanged(luggage, null, ChangeType.LuggageDropped);
    }
}
