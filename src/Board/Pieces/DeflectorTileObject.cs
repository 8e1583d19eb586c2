namespace Plumora.Board;

public class DeflectorTileObject : StaticTileObject
{
    public DeflectorTileObject(int x, int y, Type type, int health, int directions)
        : base(x, y, type, health) => throw new NotImplementedException();
}
