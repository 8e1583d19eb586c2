namespace Plumora.Board;

/// <summary>Makes pieces; placing them and announcing them is the caller's work.</summary>
public interface ITileObjectFactory
{
    TileObject CreateTileObject(int x, int y, TileObject.Type type, bool isRuntime);
    TileObject CreateTileObject(int x, int y, TileObject.Type type, bool isRuntime, InitializeParamsBase? initParams);

    /// <summary>A piece leaves before anybody has seen it, so what was counted with it is free for another.</summary>
    void TakeBack(TileObject tileObject);
}
