namespace Plumora.Board;

public class StaticLizardTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type);
