namespace Plumora.Board;

public class FrogTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type);
