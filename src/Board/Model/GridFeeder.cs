namespace Plumora.Board;

public class GridFeeder : IGridFeeder
{
    public GridFeeder(GameRandom random, CrumbixGameLogic? gameLogic, Level level) => throw new NotImplementedException();

    public int WeightedTileObjectsCount => throw new NotImplementedException();
    public TileObject.Type GetRandomMatchableTileObjectType() => throw new NotImplementedException();
    public TileObject.Type GetRandomMatchableTileObjectType(TileObject.Type type) => throw new NotImplementedException();
    public TileObject.Type GetRandomStaticTileObjectType() => throw new NotImplementedException();
    public TileObject.Type GetRandomHeroTileObjectType() => throw new NotImplementedException();
    public TileObject.Type GetRandomEnemyTileObjectType() => throw new NotImplementedException();
    public TileObject.Type GetWeightedTileObjectType(bool useQuotas, int x, bool isCascade, int spawnerIndex) => throw new NotImplementedException();
    public void UpdateMaxPerLevelValue(TileObject.Type type) => throw new NotImplementedException();
    public void InitRandomGroups() => throw new NotImplementedException();
    public void OnTurnStarted() => throw new NotImplementedException();
    public void OnGameLogicInitialized() => throw new NotImplementedException();
}
