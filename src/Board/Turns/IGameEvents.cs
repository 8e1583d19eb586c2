namespace Plumora.Board;

/// <summary>
/// Hears every change of the board at the moment it happens. A listener implements only what it wants to hear;
/// the time of an event is <see cref="GameLogic.ObjectUpdateCounter"/> read during the call.
/// </summary>
public interface IGameEvents
{
    void Created(TileObject tileObject) { }
    void Disposed(TileObject tileObject) { }
    void Moved(int fromX, int fromY, TileObject tileObject) { }
    void Damaged(TileObject tileObject, TileObject? damager, int damage) { }
    void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType) { }
    void HeroLaunched(TileObject tileObject, TileObject? launcherTileObject, int launchZ) { }
    void HeroConsumed(TileObject tileObject) { }
    void EnemyAttacked(TileObject tileObject, TileObject? attackedTileObject) { }
    void TileCreated(IGridTile tile) { }
    void TileSubTypeCreated(IGridTile tile) { }
    void TileChanged(IGridTile tile, GridTile.Type prevType, TileObject? changer) { }
    void ChargingBoosterApplied(IGridTile tile) { }
    void Matched(Match match) { }
    void MatchingBreak() { }
    void Shuffled() { }
    void TurnStarted() { }
    void TurnEnded() { }
    void IdleStarted() { }

    /// <summary>May come twice: from the rules, and from the screen when its last counter reaches zero.</summary>
    void GameCompleted() { }
    void GameFailed() { }
    void HammerUsed(IGridTile tile, TileObject? tileObject) { }
    void ColorRemoverUsed(IGridTile? tile, TileObject tileObject) { }
}
