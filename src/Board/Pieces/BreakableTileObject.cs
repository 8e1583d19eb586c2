namespace Plumora.Board;

public class BreakableTileObject : TileObject
{
    protected bool m_blocksMovingObjects;
    protected int m_maxHealth;
    protected int m_health;

    public BreakableTileObject(int x, int y, Type type, int health)
        : this(x, y, type, health, 1, 1) { }

    public BreakableTileObject(int x, int y, Type type, int health, bool isBlockingMovingObjects)
        : this(x, y, type, health, 1, 1)
    {
        m_blocksMovingObjects = isBlockingMovingObjects;
    }

    public BreakableTileObject(int x, int y, Type type, int health, int width, int height)
        : base(x, y, type, width, height)
    {
        m_maxHealth = health;
        m_health = health;
    }

    /// <summary>The last hit was taken; false keeps the piece on the board.</summary>
    public virtual bool OnDestroyed(IGameLogic gameLogic) => true;
}
