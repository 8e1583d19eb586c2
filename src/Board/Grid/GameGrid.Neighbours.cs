/*
 * Finds what lies beside a cell or a set of pieces. The three piece look-ups share AddNeighbours,
 * which walks round each piece's rectangle, and AddNeighbour, which drops empty cells, the pieces
 * asked about and repeats. They differ in the layer searched and in the result, which is either a
 * reused field or a fresh list.
 */
namespace Plumora.Board;

public partial class GameGrid
{
    private readonly List<TileObject> m_disposedTileObjectsNeighbours = [];

    public List<GridTile> GetNeigbours(int x, int y)
    {
        List<GridTile> neighbours = new(4);
        for (int i = 0; i < s_directionsX.Length; i++)
        {
            // A position without a tile is skipped, so the list can be shorter than the number of
            // directions.
            if (GetTemporaryGridTile(x + s_directionsX[i], y + s_directionsY[i]) is { } tile)
            {
                neighbours.Add(tile);
            }
        }

        return neighbours;
    }

    /// <summary>What lay beside the pieces disposed since the last reset, on the same layer. The list is used again by the next call.</summary>
    public List<TileObject> GetDisposedTileObjectsNeigbours()
    {
        m_disposedTileObjectsNeighbours.Clear();
        foreach (var tileObject in m_disposedTileObjects)
        {
            AddNeighbours(tileObject, tileObject.Z, m_disposedTileObjects, m_disposedTileObjectsNeighbours);
        }

        return m_disposedTileObjectsNeighbours;
    }

    public List<TileObject> GetTileObjectsNeigbours(List<TileObject> tileObjects)
    {
        List<TileObject> neighbours = [];
        foreach (var tileObject in tileObjects)
        {
            AddNeighbours(tileObject, tileObject.Z, tileObjects, neighbours);
        }

        return neighbours;
    }

    /// <summary>The neighbours on the bottom layer.</summary>
    public List<TileObject> GetNeighbourTileObjects(List<TileObject> tileObjects)
    {
        List<TileObject> neighbours = [];
        foreach (var tileObject in tileObjects)
        {
            AddNeighbours(tileObject, 0, tileObjects, neighbours);
        }

        return neighbours;
    }

    /// <summary>
    /// Covers the four sides but not the corners: a piece 2 wide and 1 high at (3, 5) checks (3,
    /// 4), (3, 6), (4, 4) and (4, 6), then (2, 5) and (5, 5).
    /// </summary>
    private void AddNeighbours(TileObject tileObject, int z, List<TileObject> excluded, List<TileObject> neighbours)
    {
        int x = tileObject.TileX;
        int y = tileObject.TileY;
        for (int column = x; column < x + tileObject.Width; column++)
        {
            AddNeighbour(column, y - 1, z, excluded, neighbours);
            AddNeighbour(column, y + tileObject.Height, z, excluded, neighbours);
        }

        for (int row = y; row < y + tileObject.Height; row++)
        {
            AddNeighbour(x - 1, row, z, excluded, neighbours);
            AddNeighbour(x + tileObject.Width, row, z, excluded, neighbours);
        }
    }

    private void AddNeighbour(int x, int y, int z, List<TileObject> excluded, List<TileObject> neighbours)
    {
        // A large neighbour can touch the edge with several cells; without the last check it would
        // be listed once for each.
        if (GetTileObject(x, y, z) is { } neighbour && !excluded.Contains(neighbour) && !neighbours.Contains(neighbour))
        {
            neighbours.Add(neighbour);
        }
    }
}
