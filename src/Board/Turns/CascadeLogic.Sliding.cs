namespace Plumora.Board;

/// <summary>Sliding aside, into a column that gets nothing from above.</summary>
public partial class CascadeLogic
{
    /// <summary>Slides a piece diagonally down into the next column, when nothing can fall into that column from above.</summary>
    public bool MoveTopObjectToNeighbourColumn(GameGrid grid, TileObject tileObject, int xOffset)
    {
        int column = tileObject.TileX + xOffset;
        // Most pieces rest on a full board, so the cheapest question comes first.
        int free = GetFreeTileY(grid, column, tileObject.TileY - 1, tileObject.Z, tileObject.Width);
        if (free < 0 || !IsClosedAbove(grid, tileObject, column))
        {
            return false;
        }

        MoveTileObjectOnTop(grid, tileObject, column, free);
        return true;
    }

    /// <summary>Whether no piece will fall through that cell.</summary>
    public virtual bool GetTileBlocksCascading(GameGrid grid, int x, int y, int z)
    {
        if (grid.GetTileInternal(x, y) is not { IsActive: true } tile || tile.StaticHeight != z)
        {
            return true;
        }

        var top = tile.GetTopTileObject();
        if (top == null)
        {
            return false;
        }

        if (!top.CanCascade && top.Z == z)
        {
            return true;
        }

        return top.Width > 1 && GetFreeTileY(grid, top.TileX, top.TileY - 1, z, top.Width) < 0;
    }

    /// <summary>Whether a portal's end will deliver no more pieces.</summary>
    public bool PortalIsBlock(GameGrid grid, int x, int y, int z) => PortalIsBlock(grid, x, y, z, grid.PortalEndCount);

    /// <summary>Whether pieces come out of that cell.</summary>
    public bool IsPortal(GameGrid grid, int x, int y) => grid.IsPortalEnd(x, y);

    private bool IsClosedAbove(GameGrid grid, TileObject tileObject, int column)
    {
        int row = tileObject.TileY;
        int z = tileObject.Z;
        if (GetTileBlocksCascading(grid, column, row, z))
        {
            return true;
        }

        if (grid.GetTileObject(column, row, z) != null)
        {
            return false;
        }

        if (IsPortal(grid, column, row))
        {
            return PortalIsBlock(grid, column, row, z);
        }

        // The piece above will take the place that this one would leave.
        if (grid.GetTopTileObject(tileObject.TileX, row + 1) is { CanCascade: true, Width: 1 } above && above.Z == z)
        {
            return false;
        }

        return IsColumnClosed(grid, column, row + 1, z, grid.PortalEndCount);
    }

    /// <summary>Whether something keeps all pieces from coming down to that row: before a spawner, and before the top of the board.</summary>
    private bool IsColumnClosed(GameGrid grid, int x, int fromY, int z, int portalsLeft)
    {
        for (int y = fromY; y < grid.Height; y++)
        {
            if (GridTile.IsSpawner(grid.GetTileType(x, y - 1)))
            {
                return false;
            }

            if (GetTileBlocksCascading(grid, x, y, z))
            {
                return true;
            }

            if (IsPortal(grid, x, y))
            {
                return PortalIsBlock(grid, x, y, z, portalsLeft);
            }
        }

        return false;
    }

    // Portals may lead into each other in a ring, which brings nothing new either.
    private bool PortalIsBlock(GameGrid grid, int x, int y, int z, int portalsLeft) =>
        grid.GetPortalStartOfTile(x, y) is { } start
        && (portalsLeft == 0 || IsColumnClosed(grid, start.X, start.Y, z, portalsLeft - 1));
}
