namespace Plumora.Board;

/// <summary>Look-ups by packed positions, and a walk along a straight line of cells. Its name calls the rules an engine.</summary>
public static class EngineExtensions
{
    public static TileObject? GetTopTileObject(this GameGrid grid, IntVec2 position) => grid.GetTopTileObject(position.x, position.y);
    public static IGridTile? GetTile(this GameGrid grid, IntVec2 position) => grid.GetTile(position.x, position.y);
    public static GridTile.Type GetTileType(this GameGrid grid, IntVec2 position) => grid.GetTileType(position.x, position.y);

    /// <summary>The piece's cell and layer.</summary>
    public static IntVec3 TilePosition(this TileObject tileObject) => new(tileObject.TileX, tileObject.TileY, tileObject.Z);

    /// <summary>Where the piece is now, also while it moves.</summary>
    public static IntVec3 Position(this TileObject tileObject) => new(tileObject.X, tileObject.Y, tileObject.Z);

    /// <summary>
    /// Walks from a cell along its row or column until the board ends, the limit is passed (-1 for none), or the action
    /// answers false. The action gets the current and the first position.
    /// </summary>
    public static void Scan(this GameGrid grid, IntVec3 from, IntVec2 dir, int absoluteLimit, Func<IntVec3, IntVec3, bool> action)
    {
        bool alongRow = dir.x != 0;
        int step = (alongRow ? dir.x : dir.y) > 0 ? 1 : -1;
        int start = alongRow ? from.x : from.y;
        int stop = step < 0 ? -1 : alongRow ? grid.Width : grid.Height;
        for (int i = start; step > 0 ? i < stop : i > stop; i += step)
        {
            if (absoluteLimit != -1 && Math.Abs(i - start) > absoluteLimit)
            {
                return;
            }

            var position = alongRow ? new IntVec3(i, from.y, from.z) : new IntVec3(from.x, i, from.z);
            if (!action(position, from))
            {
                return;
            }
        }
    }
}
