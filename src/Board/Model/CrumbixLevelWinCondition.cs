/*
 * Declares the goal and move bookkeeping of a level behind ILevelWinCondition. CrumbixGameLogic
 * feeds it through its event methods as pieces and tiles change, and GameLogic consults it when
 * the board goes idle. There TurnConsumed comes first, then IsGameWon, and IsGameOver only if the
 * game isn't won.
 */
namespace Plumora.Board;

public class CrumbixLevelWinCondition : ILevelWinCondition
{
    public CrumbixLevelWinCondition(CrumbixGameLogic gameLogic, int levelTurnsCount, string levelName) => throw new NotImplementedException();

    public bool IsGameOver => throw new NotImplementedException();
    public bool IsGameWon => throw new NotImplementedException();
    public int RemainingTurnCount => throw new NotImplementedException();
    public int MaxTurnCount => throw new NotImplementedException();
    /// <summary>
    /// The return type is the class itself, which allows calls to be chained while a level is set
    /// up.
    /// </summary>
    public CrumbixLevelWinCondition AddObjective(LevelObjective record) => throw new NotImplementedException();
    public List<ILevelObjective> GetObjectives() => throw new NotImplementedException();
    public bool IsMatchableTypeInLevelObjectives(TileObject.Type type) => throw new NotImplementedException();
    public int ApplyScoreMultiplier(int baseScore, int counter) => throw new NotImplementedException();
    public void LevelStarted(IGameLogic gameLogic) => throw new NotImplementedException();
    /// <summary>
    /// CrumbixGameLogic.Created ignores the returned bool, as Disposed does with the one from
    /// ObjectDisposed.
    /// </summary>
    public bool ObjectAdded(TileObject tileObject) => throw new NotImplementedException();
    public void ObjectDamaged(TileObject tileObject) => throw new NotImplementedException();
    public bool ObjectDisposed(TileObject tileObject) => throw new NotImplementedException();
    public void HeroConsumed(TileObject tileObject) => throw new NotImplementedException();
    public void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType) => throw new NotImplementedException();
    public void TileChanged(IGridTile tile, GridTile.Type previousType) => throw new NotImplementedException();
    public void BeforeMatchRemoved(Match match) => throw new NotImplementedException();
    public int GetObjectivesCount() => throw new NotImplementedException();
    public int GetObjectiveRemainingCount(int index) => throw new NotImplementedException();
    public int GetObjectiveRequiredCount(int index) => throw new NotImplementedException();
    /// <summary>
    /// GameLogic calls this on entering Idle, only for turns that consume a move, and takes the
    /// outcome from IsGameWon and IsGameOver instead of the result.
    /// </summary>
    public bool TurnConsumed() => throw new NotImplementedException();
    public void AddExtraTurns(int count) => throw new NotImplementedException();
}
