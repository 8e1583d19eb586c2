namespace Plumora.Board;

public class LavaLizardTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type);
