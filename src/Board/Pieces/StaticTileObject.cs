namespace Plumora.Board;

public class StaticTileObject : BreakableTileObject
{
    public StaticTileObject(int x, int y, Type type, int health)
        : this(x, y, type, health, 1, 1) { }

    public StaticTileObject(int x, int y, Type type, int health, int width, int height)
        : base(x, y, type, health, width, height)
    {
        m_blocksMovingObjects = health < 0;
    }

    public StaticTileObject(int x, int y, Type type, int health, bool blocksMovingObjects)
        : base(x, y, type, health, blocksMovingObjects) { }

    public override bool IsStatic => true;

    public override bool CanCascade => false;

    public override bool CanMoveInternal => false;

    public override bool CanBeDestroyedByMovement => TileObjectType != Type.StaticFlower;
}
