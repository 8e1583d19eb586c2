/*
 * Moves stacks with the water, one cell for each call of ApplyTileMovementForces, and through
 * vortexes and portals. Flow directions and vortex links are kept in m_temporaryGrid, while
 * m_activeGrid holds the stacks between moves. A water move lifts all stacks into the temporary
 * grid and then sets them down in the active one: vortexes first, then streams from their dead
 * ends upstream, then the rest. ConnectWaterVortexEndPoints must run after the flow is set and
 * before the first move, or no vortex carries anything.
 */
namespace Plumora.Board;

public partial class GameGrid
{
    private readonly List<GridTile> m_deadEnds = [];
    private readonly List<GridTile> m_stream = [];

    /// <summary>Lets water flow through a cell. Only an empty board can be changed so.</summary>
    public bool SetTileMovement(int x, int y, int movementX, int movementY)
    {
        if (m_tileObjects.Count > 0 || GetTemporaryGridTile(x, y) is not { } tile)
        {
            return false;
        }

        // Once a cell has movement the flag stays set; without it ApplyTileMovementForces returns
        // at once.
        m_usesMovement |= tile.SetMovement(movementX, movementY);
        return true;
    }

    /// <summary>Follows each vortex end upstream to its start, where the pieces that reach the end come out again.</summary>
    public void ConnectWaterVortexEndPoints()
    {
        for (int i = 0; i < m_activeGrid.Length; i++)
        {
            if (!GridTile.IsWaterVortexEnd(m_activeGrid[i].TileType))
            {
                continue;
            }

            m_stream.Clear();
            var tile = m_temporaryGrid[i];
            // m_stream doubles as the list of visited cells, so a ring of water without a vortex
            // start ends the walk instead of looping for ever.
            while (tile != null && !m_stream.Contains(tile))
            {
                m_stream.Add(tile);
                if (GridTile.IsWaterVortexStart(GetTileType(tile.X, tile.Y)))
                {
                    // The link sits on the end's temporary tile but points to the start's active
                    // tile, so ApplyVortexes can set the stack down there directly.
                    m_temporaryGrid[i].LinkedTile = GetTileInternal(tile.X, tile.Y);
                    break;
                }

                tile = FindPreviousStreamTile(tile);
            }
        }
    }

    public void ValidateVortexes() => ConnectWaterVortexEndPoints();

    /// <summary>Once a turn, water carries every stack one cell on; true when one moved.</summary>
    public bool ApplyTileMovementForces()
    {
        if (!m_usesMovement)
        {
            return false;
        }

        for (int i = 0; i < m_activeGrid.Length; i++)
        {
            // With every stack lifted first, the piece counts of the active grid tell just what
            // this move has already set down. CanFlowOn relies on that.
            m_temporaryGrid[i].AttachTileObjects(m_activeGrid[i].DetachTileObjects(false));
            m_temporaryGrid[i].MovementHandled = false;
        }

        CollectDeadEnds();
        bool moved = ApplyVortexes();
        foreach (var deadEnd in m_deadEnds)
        {
            m_stream.Clear();
            // Going upstream, each stack has moved on or settled before the one behind it asks for
            // its cell. If A flows into B and B is stuck, B is set down first and A finds the cell
            // taken.
            for (var tile = deadEnd; tile != null && !m_stream.Contains(tile); tile = FindPreviousStreamTile(tile))
            {
                m_stream.Add(tile);
            }

            foreach (var tile in m_stream)
            {
                moved |= ApplyTileMovementForce(tile);
            }
        }

        // Handles what the walks missed, such as closed rings and side branches, and gives still
        // cells their stacks back. MovementHandled keeps the others from moving twice.
        foreach (var tile in m_temporaryGrid)
        {
            moved |= ApplyTileMovementForce(tile);
        }

        return moved;
    }

    /// <summary>Carries whole stacks through free portals. The cascade does this piece by piece; no turn step needs it.</summary>
    public bool ApplyPortalMove()
    {
        bool moved = false;
        foreach (var start in m_activeGrid)
        {
            // The top piece answers for the whole stack, and an end that holds anything refuses
            // it.
            if (GetPortalEnd(start.X, start.Y) is not { TileObjectCount: 0 } end || start.GetTopTileObject() is not { CanCascade: true })
            {
                continue;
            }

            var stack = start.DetachTileObjects(true);
            end.AttachTileObjects(stack);
            SetStackMotion(stack, end.X - start.X, end.Y - start.Y, TileObject.MoveReasons.PortalMoved);
            moved = true;
        }

        return moved;
    }

    private void CollectDeadEnds()
    {
        m_deadEnds.Clear();
        foreach (var tile in m_temporaryGrid)
        {
            // A vortex end isn't a dead end, as ApplyVortexes deals with its stack.
            if (!tile.HasMovement || GridTile.IsWaterVortexEnd(GetTileType(tile.X, tile.Y)))
            {
                continue;
            }

            var target = GetTemporaryGridTile(tile.X + tile.MovementX, tile.Y + tile.MovementY);
            // Two cells that flow into each other both count as dead ends, since CanFlowOn lets
            // neither pass its stack to the other.
            if (target is not { HasMovement: true } || FlowsInto(target, tile))
            {
                m_deadEnds.Add(tile);
            }
        }
    }

    private bool ApplyVortexes()
    {
        bool moved = false;
        foreach (var end in m_temporaryGrid)
        {
            if (end.LinkedTile is not { } start)
            {
                continue;
            }

            // Marked before the check for large pieces, so the later passes leave the end alone
            // whether or not its stack travels.
            end.MovementHandled = true;
            // The start's own stack is still lifted at this point, so a large piece there shows up
            // in the temporary grid only.
            if (end.HasMultiTileObject || m_temporaryGrid[start.X + start.Y * m_width].HasMultiTileObject)
            {
                // A large piece lies on other cells too: the vortex can neither take it nor put anything below it.
                m_activeGrid[end.X + end.Y * m_width].AttachTileObjects(end.DetachTileObjects(false));
                continue;
            }

            var stack = end.DetachTileObjects(true);
            start.AttachTileObjects(stack);
            SetStackMotion(stack, start.X - end.X, start.Y - end.Y, TileObject.MoveReasons.MovedByWaterVortex);
            moved |= stack is { Count: > 0 };
        }

        return moved;
    }

    private bool ApplyTileMovementForce(GridTile tile)
    {
        if (tile.MovementHandled)
        {
            return false;
        }

        tile.MovementHandled = true;
        var own = m_activeGrid[tile.X + tile.Y * m_width];
        if (!tile.HasMovement)
        {
            own.AttachTileObjects(tile.DetachTileObjects(false));
            return false;
        }

        int movementX = tile.MovementX;
        int movementY = tile.MovementY;
        if (tile.DetachTileObjects(true) is not { Count: > 0 } stack)
        {
            return false;
        }

        // One piece that can't be destroyed decides for the whole stack: it then enters an
        // ordinary water cell only if that is empty.
        bool canBeDestroyed = stack.TrueForAll(static tileObject => tileObject.CanBeDestroyedByMovement);
        if (GetTileInternal(tile.X + movementX, tile.Y + movementY) is { } target && CanFlowOn(tile, target, canBeDestroyed))
        {
            target.AttachTileObjects(stack);
        }
        else if (canBeDestroyed)
        {
            // The stack is already detached and isn't set down again, so these pieces are on no
            // cell. They still get a motion below, and the step counts as a move.
            stack.ForEach(tileObject => DisposeTileObject(tileObject, TileObject.DisposeReasons.Damage));
        }
        else
        {
            // Set down where it came from, which also blocks the cell for the stack behind it.
            own.AttachTileObjects(stack);
            return false;
        }

        SetStackMotion(stack, movementX, movementY, TileObject.MoveReasons.MovedByWater);
        return true;
    }

    /// <summary>Whether the water takes a cell's pieces on to the next cell, even if only to drown them among others.</summary>
    private bool CanFlowOn(GridTile tile, GridTile target, bool canBeDestroyed)
    {
        var targetStream = m_temporaryGrid[target.X + target.Y * m_width];
        // A vortex end takes any stack, full or not. Other cells must have movement, must not flow
        // back, and must be empty unless the whole stack can be destroyed.
        return GridTile.IsWaterVortexEnd(target.TileType)
            || (targetStream.HasMovement && !FlowsInto(targetStream, tile) && (target.TileObjectCount == 0 || canBeDestroyed));
    }

    /// <summary>The neighbour that flows into a cell and isn't flowed into by it.</summary>
    private GridTile? FindPreviousStreamTile(GridTile tile)
    {
        // Where several streams join, the first in the order of the directions wins; the other
        // branches are left to the last loop of ApplyTileMovementForces.
        for (int i = 0; i < s_directionsX.Length; i++)
        {
            var neighbour = GetTemporaryGridTile(tile.X + s_directionsX[i], tile.Y + s_directionsY[i]);
            if (neighbour is { HasMovement: true } && FlowsInto(neighbour, tile) && !FlowsInto(tile, neighbour))
            {
                return neighbour;
            }
        }

        return null;
    }

    private static bool FlowsInto(GridTile from, GridTile to) =>
        from.HasMovement && from.X + from.MovementX == to.X && from.Y + from.MovementY == to.Y;

    /// <summary>
    /// The speed is the whole offset, not a unit step: from a vortex end at (7, 2) to its start at
    /// (3, 5) it is (-4, 3).
    /// </summary>
    private static void SetStackMotion(List<TileObject>? stack, int speedX, int speedY, TileObject.MoveReasons moveReason)
    {
        if (stack == null)
        {
            return;
        }

        foreach (var tileObject in stack)
        {
            tileObject.SpeedX = speedX;
            tileObject.SpeedY = speedY;
            tileObject.MoveReason = moveReason;
        }
    }
}
