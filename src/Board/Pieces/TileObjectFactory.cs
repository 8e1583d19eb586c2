namespace Plumora.Board;

public class TileObjectFactory : ITileObjectFactory
{
    public TileObjectFactory(IGridFeeder gridFeeder, GameRandom random, CrumbixGameLogic? gameLogic) => throw new NotImplementedException();

    public TileObject CreateTileObject(int x, int y, TileObject.Type type, bool isRuntime) => throw new NotImplementedException();
    public TileObject CreateTileObject(int x, int y, TileObject.Type type, bool isRuntime, InitializeParamsBase? initParams) => throw new NotImplementedException();
    public static TileObject.Type ConvertTileObjectType(TileObject.Type type) => throw new NotImplementedException();
    public static int GetWidth(string name) => throw new NotImplementedException();
    public static int GetHeight(string name) => throw new NotImplementedException();
}
