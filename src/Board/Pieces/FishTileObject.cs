namespace Plumora.Board;

public class FishTileObject : BreakableTileObject
{
    public FishTileObject(int x, int y, Type type, int health)
        : base(x, y, type, health) { }

    public bool IsChained => throw new NotImplementedException();
    public static bool IsInBottomTileOfTheGrid(IGameLogic gameLogic, int tileX, int tileY) => throw new NotImplementedException();
}
