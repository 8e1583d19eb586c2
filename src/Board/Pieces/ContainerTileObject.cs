/*
 * Holds either a ready piece or just a type, and releases it on its cell when the last hit point
 * is gone. The inherited damage methods call OnDestroyed and dispose the container when it returns
 * true, which it does on every path. A static container neither cascades nor moves.
 */
namespace Plumora.Board;

public class ContainerTileObject : BreakableTileObject
{
    private readonly bool m_isStatic;
    private bool m_isDestroyed;
    private readonly Type m_containedObjectType = Type.MatchableRandom;
    private TileObject? m_containedObject;

    public ContainerTileObject(int x, int y, Type type, int health, bool isStatic)
        : base(x, y, type, health)
    {
        m_isStatic = isStatic;
    }

    public ContainerTileObject(int x, int y, Type type, int health, bool isStatic, Type containedType)
        : this(x, y, type, health, isStatic)
    {
        m_containedObjectType = containedType;
    }

    /// <summary>
    /// A null piece is accepted; the container then creates a MatchableRandom piece when it breaks.
    /// </summary>
    public ContainerTileObject(int x, int y, Type type, int health, bool isStatic, TileObject? containedObject)
        : this(x, y, type, health, isStatic)
    {
        m_containedObject = containedObject;
    }

    /// <summary>
    /// The held piece decides while there is one. After its release this falls back to the stored
    /// type.
    /// </summary>
    public Type ContainedType => m_containedObject?.TileObjectType ?? m_containedObjectType;

    public override bool IsStatic => m_isStatic;

    public override bool CanCascade => !m_isStatic;

    public override bool CanMoveInternal => !m_isStatic;

    public override bool OnDestroyed(IGameLogic gameLogic)
    {
        if (m_isDestroyed)
        {
            return true;
        }

        // Set before anything is placed, so a second call, even one made during the release, can't
        // give the content out twice.
        m_isDestroyed = true;
        int x = TileX;
        int y = TileY;
        // With another piece on top, the content is dropped and the container just goes.
        if (gameLogic.Grid.GetTopTileObject(x, y) != this)
        {
            return true;
        }

        if (m_containedObject is { } contained)
        {
            m_containedObject = null;
            gameLogic.Grid.AddTileObject(x, y, contained);
        }
        else
        {
            gameLogic.CreateTileObject(x, y, y, m_containedObjectType);
        }

        return true;
    }
}
