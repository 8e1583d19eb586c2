namespace Plumora.Board;

public class MudTileObject : StaticTileObject
{
    public MudTileObject(int x, int y, Type type, int health)
        : base(x, y, type, health) { }
}
