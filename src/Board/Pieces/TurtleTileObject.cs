namespace Plumora.Board;

public class TurtleTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type)
{
    public int Armor => throw new NotImplementedException();
}
