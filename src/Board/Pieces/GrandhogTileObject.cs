namespace Plumora.Board;

public class GrandhogTileObject(int x, int y, TileObject.Type type, int width, int height, int maxHP, int redStateHP)
    : BossTileObject(x, y, type, width, height, maxHP, redStateHP);
