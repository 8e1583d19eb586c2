/*
 * Declares the grid's neighbour queries, which start from a cell, from given pieces or from the
 * disposed pieces, and return tiles or pieces as lists.
 */
namespace Plumora.Board;

public partial class GameGrid
{
    public List<GridTile> GetNeigbours(int x, int y) => throw new NotImplementedException();
    public List<TileObject> GetDisposedTileObjectsNeigbours() => throw new NotImplementedException();
    public List<TileObject> GetTileObjectsNeigbours(List<TileObject> tileObjects) => throw new NotImplementedException();
    public List<TileObject> GetNeighbourTileObjects(IReadOnlyList<TileObject> tileObjects) => throw new NotImplementedException();
}
