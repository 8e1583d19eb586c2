/*
 * Declares how pieces enter, leave and are disposed of in the grid's cells, where z tells apart
 * the pieces stacked at one x and y. GameLogic calls UpdateStacks at the start of each object
 * pass, before it collects the pieces to update.
 */
namespace Plumora.Board;

public partial class GameGrid
{
    public bool AddTileObject(int x, int y, int z, TileObject tileObject) => throw new NotImplementedException();
    public bool AddTileObject(int x, int y, TileObject tileObject) => throw new NotImplementedException();
    /// <summary>
    /// Both the argument and the result may be null, so callers have to handle a null result.
    /// </summary>
    public TileObject? RemoveTileObject(TileObject? tileObject) => throw new NotImplementedException();
    public TileObject? RemoveTileObject(int x, int y, int z) => throw new NotImplementedException();
    public TileObject? RemoveTopTileObject(int x, int y) => throw new NotImplementedException();
    public void DisposeTileObject(TileObject tileObject, TileObject.DisposeReasons disposeReason) => throw new NotImplementedException();
    public bool DisposeMatchedTopTileObject(TileObject tileObject, IGameLogic gameLogic) => throw new NotImplementedException();
    public void UpdateStacks() => throw new NotImplementedException();
    public void ResetDisposedTileObjects() => throw new NotImplementedException();
    public bool UpdateMovingTileObjectGridPosition(TileObject tileObject) => throw new NotImplementedException();
}
