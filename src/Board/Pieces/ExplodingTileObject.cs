namespace Plumora.Board;

public class ExplodingTileObject : BreakableTileObject
{
    protected bool m_ignited;
    protected bool m_canFloat;

    public ExplodingTileObject(int x, int y, Type type, int health, bool canFloat)
        : this(x, y, type, health, 1, 1, canFloat) { }

    public ExplodingTileObject(int x, int y, Type type, int health, int width, int height)
        : this(x, y, type, health, width, height, false) { }

    public ExplodingTileObject(int x, int y, Type type, int health, int width, int height, bool canFloat)
        : base(x, y, type, health, width, height)
    {
        m_canFloat = canFloat;
    }

    public virtual void Explode(IGameLogic gameLogic) => throw new NotImplementedException();
    public bool IsDamageable(TileObject? tileObject) => throw new NotImplementedException();
}
