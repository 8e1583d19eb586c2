/*
 * An exploding piece that stays in its cell: it neither moves nor cascades, while ignition and
 * blast are inherited.
 */
namespace Plumora.Board;

public class ExplodingGooTileObject : ExplodingTileObject
{
    public ExplodingGooTileObject(int x, int y, Type type, int health, bool canFloat)
        : base(x, y, type, health, canFloat) { }

    public override bool IsStatic => true;

    public override bool CanCascade => false;

    public override bool CanMoveInternal => false;
}
