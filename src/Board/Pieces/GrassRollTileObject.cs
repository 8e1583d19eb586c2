namespace Plumora.Board;

public class GrassRollTileObject : BreakableTileObject
{
    public GrassRollTileObject(int x, int y, Type type, int health, bool canFloat)
        : base(x, y, type, health) => throw new NotImplementedException();

    public virtual void Explode(IGameLogic gameLogic) => throw new NotImplementedException();
    public bool IsDamageable(TileObject? tileObject) => throw new NotImplementedException();
}
