/*
 * Turns a level's objective record into the object that tracks it, choosing the class from the
 * record's type and the fields that are filled in.
 */
namespace Plumora.Board;

public static class LevelObjectiveFactory
{
    /// <summary>
    /// The Dispose arms must stay in this order: a group beats a piece type, which beats the tile
    /// type. Other kinds give null, so a caller has to check.
    /// </summary>
    public static ILevelObjective? Create(LevelObjective record) => record.type switch
    {
        LevelObjective.ObjectiveType.Spread => new LevelObjectiveSpreadTile(record.tileType, record.count),
        LevelObjective.ObjectiveType.Dispose when record.tileObjectGroupType != LevelObjective.ObjectiveGroupType.Empty =>
            CreateDisposeTileObjects(TileObject.Type.Empty, record),
        LevelObjective.ObjectiveType.Dispose when record.tileObjectType != TileObject.Type.Empty =>
            CreateDisposeTileObjects(record.tileObjectType, record),
        LevelObjective.ObjectiveType.Dispose => new LevelObjectiveDisposeTile(record.tileType, record.count),
        _ => null,
    };

    private static LevelObjectiveDisposeTileObjects CreateDisposeTileObjects(
        TileObject.Type requiredType, LevelObjective record) =>
        new(requiredType, record.tileObjectGroupType, record.count, record.isGooRequired, record.isDynamic,
            record.isColoredLava, isIce: false);
}
