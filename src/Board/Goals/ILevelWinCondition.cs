namespace Plumora.Board;

/// <summary>Decides when a level is won or lost.</summary>
public interface ILevelWinCondition
{
    void LevelStarted(IGameLogic gameLogic);
    bool ObjectAdded(TileObject tileObject);
    void ObjectDamaged(TileObject tileObject);
    bool ObjectDisposed(TileObject tileObject);
    void HeroConsumed(TileObject tileObject);
    void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType);
    void TileChanged(IGridTile tile, GridTile.Type previousType);
    void BeforeMatchRemoved(Match match);
    int GetObjectivesCount();
    int GetObjectiveRemainingCount(int index);
    int GetObjectiveRequiredCount(int index);
    bool TurnConsumed();
    void AddExtraTurns(int count);
    bool IsGameOver { get; }
    bool IsGameWon { get; }
    int RemainingTurnCount { get; }
    int MaxTurnCount { get; }
}
