namespace Plumora.Board;

public class ExplodingGooTileObject : ExplodingTileObject
{
    public ExplodingGooTileObject(int x, int y, Type type, int health, bool canFloat)
        : base(x, y, type, health, canFloat) { }
}
