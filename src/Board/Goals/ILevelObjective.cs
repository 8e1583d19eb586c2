namespace Plumora.Board;

/// <summary>A goal of the level that is being played. A kind of goal hears only the changes that can concern it.</summary>
public interface ILevelObjective
{
    bool IsCompleted { get; set; }
    void LevelStarted(IGameLogic gameLogic, string levelName);
    void ObjectCreated(TileObject tileObject) { }
    void ObjectDisposed(TileObject tileObject) { }
    void HeroConsumed(TileObject tileObject) { }
    void TileChanged(IGridTile tile, GridTile.Type previousType) { }
    void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType) { }
    void TurnConsumed() { }
    int GetRemainingCount() => GetRequiredCount() - GetCollectedCount();
    int GetRequiredCount();
    int GetCollectedCount();
    TileObject.Type GetRequiredTileObjectType() => TileObject.Type.Empty;
    LevelObjective.ObjectiveGroupType GetRequiredTileObjectGroupType() => LevelObjective.ObjectiveGroupType.Empty;
    GridTile.Type GetRequiredGridTileType() => GridTile.Type.Inactive;
    bool IsTileObjectObjective(TileObject tileObject);
    bool IsTileObjectObjectiveForGroupType(TileObject tileObject) => false;
    bool IsGooRequired => false;
    bool IsClearAll => false;
    bool IsColoredLava => false;
    bool IsIce => false;
}
