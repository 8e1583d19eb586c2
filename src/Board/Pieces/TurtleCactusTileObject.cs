namespace Plumora.Board;

public class TurtleCactusTileObject(int x, int y, TileObject.Type type) : TurtleTileObject(x, y, type);
