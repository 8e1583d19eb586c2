/*
 * Defines how a level goal follows the game, through notifications about pieces, tiles and turns,
 * and how it reports its progress.
 */
namespace Plumora.Board;

/// <summary>A goal of the level that is being played.</summary>
public interface ILevelObjective
{
    /// <summary>
    /// Can be set from outside as well as by the goal itself.
    /// </summary>
    bool IsCompleted { get; set; }
    void LevelStarted(IGameLogic gameLogic, string levelName);
    void ObjectCreated(TileObject tileObject);
    void ObjectDisposed(TileObject tileObject);
    void HeroConsumed(TileObject tileObject);
    void TileChanged(IGridTile tile, GridTile.Type previousType);
    /// <summary>
    /// The changer may be null, so implementers must cope with a change that names none.
    /// </summary>
    void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType);
    void TurnConsumed();
    int GetRemainingCount();
    int GetRequiredCount();
    int GetCollectedCount();
    TileObject.Type GetRequiredTileObjectType();
    LevelObjective.ObjectiveGroupType GetRequiredTileObjectGroupType();
    GridTile.Type GetRequiredGridTileType();
    bool IsTileObjectObjective(TileObject tileObject);
    bool IsTileObjectObjectiveForGroupType(TileObject tileObject);
    bool IsGooRequired { get; }
    bool IsClearAll { get; }
    bool IsColoredLava { get; }
    bool IsIce { get; }
}
