namespace Plumora.Board;

public class SnakeTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type);
