/*
 * Declares how the board asks for the next piece, by a random pick within a category or by a
 * weighted one that also takes column, cascade and spawner, and how the feeder hears of turns and
 * initialization.
 */
namespace Plumora.Board;

/// <summary>Decides what comes next onto the board.</summary>
public interface IGridFeeder
{
    TileObject.Type GetRandomMatchableTileObjectType();
    TileObject.Type GetRandomMatchableTileObjectType(TileObject.Type type);
    TileObject.Type GetRandomStaticTileObjectType();
    TileObject.Type GetRandomHeroTileObjectType();
    TileObject.Type GetRandomEnemyTileObjectType();
    TileObject.Type GetWeightedTileObjectType(bool useQuotas, int x, bool isCascade, int spawnerIndex);
    void UpdateMaxPerLevelValue(TileObject.Type type);
    void InitRandomGroups();
    int WeightedTileObjectsCount { get; }
    void OnTurnStarted();
    void OnGameLogicInitialized();
}
