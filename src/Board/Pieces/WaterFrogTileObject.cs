namespace Plumora.Board;

public class WaterFrogTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type);
