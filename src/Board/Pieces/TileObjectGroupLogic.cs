/*
 * Collects pieces through AddTileObject so that a derived group can act on them together in its
 * turn hooks. Initialize fixes the kind once. Reset ends a round by noting the size of the list
 * and emptying it.
 */
namespace Plumora.Board;

/// <summary>Pieces of one kind that act together.</summary>
public abstract class TileObjectGroupLogic
{
    protected readonly List<TileObject> m_tileObjects = [];
    protected TileObject.Type m_tileObjectType;
    protected bool m_isInitialized;
    /// <summary>
    /// -1 stands for not counted yet, as opposed to a count of 0 pieces.
    /// </summary>
    protected int m_initialCount = -1;
    protected int m_previousCount = -1;

    /// <summary>
    /// Later calls return before they change the type or m_initialCount, which counts the pieces
    /// added before the first call.
    /// </summary>
    public virtual void Initialize(IGameLogic gameLogic, TileObject.Type type)
    {
        if (m_isInitialized)
        {
            return;
        }

        m_tileObjectType = type;
        m_isInitialized = true;
        m_initialCount = m_tileObjects.Count;
    }

    public virtual void AddTileObject(TileObject? tileObject)
    {
        if (tileObject is not null)
        {
            m_tileObjects.Add(tileObject);
        }
    }

    /// <summary>Remembers how many pieces took part in the call that ends, and forgets them.</summary>
    public void Reset()
    {
        m_previousCount = m_tileObjects.Count;
        m_tileObjects.Clear();
    }

    public abstract void UpdateTurn(IGameLogic gameLogic);
    public abstract void OnTurnStarted(IGameLogic gameLogic);
    public abstract void OnTurnEnded(IGameLogic gameLogic);
}
