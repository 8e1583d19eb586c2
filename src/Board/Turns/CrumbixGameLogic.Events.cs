namespace Plumora.Board;

/// <summary>What the rules do when the board changes. A variant of the rules can react to more.</summary>
public partial class CrumbixGameLogic
{
    public virtual void Created(TileObject tileObject) => m_levelWinCondition?.ObjectAdded(tileObject);

    public virtual void Disposed(TileObject tileObject) => m_levelWinCondition?.ObjectDisposed(tileObject);

    public virtual void Damaged(TileObject tileObject, TileObject? damager, int damage) => m_levelWinCondition?.ObjectDamaged(tileObject);

    public virtual void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType)
    {
        if (m_grid.GetTileInternal(tileObject.TileX, tileObject.TileY) is { } tile)
        {
            m_grid.Survey.SetQuiet(tile, false);
        }

        m_levelWinCondition?.TileObjectChanged(tileObject, changer, changeType);
    }

    public virtual void TileChanged(IGridTile tile, GridTile.Type prevType, TileObject? changer) =>
        m_levelWinCondition?.TileChanged(tile, prevType);

    public virtual void HeroConsumed(TileObject tileObject) => m_levelWinCondition?.HeroConsumed(tileObject);

    public virtual void TurnStarted() => FindMatches();

    public virtual void Moved(int fromX, int fromY, TileObject tileObject) { }
    public virtual void HeroLaunched(TileObject tileObject, TileObject? launcherTileObject, int launchZ) { }
    public virtual void EnemyAttacked(TileObject tileObject, TileObject? attackedTileObject) { }
    public virtual void TileCreated(IGridTile tile) { }
    public virtual void TileSubTypeCreated(IGridTile tile) { }
    public virtual void ChargingBoosterApplied(IGridTile tile) { }
    public virtual void Matched(Match match) { }
    public virtual void MatchingBreak() { }
    public virtual void Shuffled() { }
    public virtual void TurnEnded() { }
    public virtual void IdleStarted() { }
    public virtual void GameCompleted() { }
    public virtual void GameFailed() { }
    public virtual void HammerUsed(IGridTile tile, TileObject? tileObject) { }
    public virtual void ColorRemoverUsed(IGridTile? tile, TileObject tileObject) { }
}
