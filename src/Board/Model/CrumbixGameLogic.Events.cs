/*
 * Passes board events on to the level's win condition, which keeps the goals, and starts the match
 * search when a turn starts. Without a win condition the null-conditional calls do nothing, so a
 * board can run without goals.
 */
namespace Plumora.Board;

public partial class CrumbixGameLogic
{
    public virtual void Created(TileObject tileObject) => m_levelWinCondition?.ObjectAdded(tileObject);

    public virtual void Disposed(TileObject tileObject) => m_levelWinCondition?.ObjectDisposed(tileObject);

    /// <summary>
    /// The damager and the amount are dropped here; the win condition learns only which piece was
    /// hit.
    /// </summary>
    public virtual void Damaged(TileObject tileObject, TileObject? damager, int damage) => m_levelWinCondition?.ObjectDamaged(tileObject);

    public virtual void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType) =>
        m_levelWinCondition?.TileObjectChanged(tileObject, changer, changeType);

    public virtual void TileChanged(IGridTile tile, GridTile.Type prevType, TileObject? changer) =>
        m_levelWinCondition?.TileChanged(tile, prevType);

    public virtual void HeroConsumed(TileObject tileObject) => m_levelWinCondition?.HeroConsumed(tileObject);

    public virtual void TurnStarted() => FindMatches();
}
