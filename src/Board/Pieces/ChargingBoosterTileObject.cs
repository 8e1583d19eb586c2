namespace Plumora.Board;

public class ChargingBoosterTileObject : TileObject
{
    public ChargingBoosterTileObject(int x, int y, Type type)
        : base(x, y, type) { }

    public static bool CanDestroy(TileObject? tileObject) => throw new NotImplementedException();

    /// <summary>Clears a cell of its matchables, or of everything when forced.</summary>
    public static void DisposeTileObjects(IGameLogic gameLogic, int x, int y, bool forceDispose) => throw new NotImplementedException();
}
