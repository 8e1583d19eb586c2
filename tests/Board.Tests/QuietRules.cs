namespace Plumora.Board;

/// <summary>Rules under which nothing matches and the next piece is always the same.</summary>
internal sealed class QuietRules : IGridFeeder, IMatchLogic, IMatchSuggester, IGridShuffler
{
    public const TileObject.Type Weighted = TileObject.Type.Matchable2;
    public const TileObject.Type Random = TileObject.Type.Matchable7;

    public int WeightedTileObjectsCount => 1;
    public bool IsShufflingFailed => false;

    public TileObject.Type GetRandomMatchableTileObjectType() => Random;

    public TileObject.Type GetRandomMatchableTileObjectType(TileObject.Type type) =>
        TileObject.Type.Matchable4 + (type - TileObject.Type.MatchableRandom1);

    public TileObject.Type GetRandomStaticTileObjectType() => TileObject.Type.Static1;
    public TileObject.Type GetRandomHeroTileObjectType() => TileObject.Type.Hero1;
    public TileObject.Type GetRandomEnemyTileObjectType() => TileObject.Type.Enemy1;

    public TileObject.Type GetWeightedTileObjectType(bool useQuotas, int x, bool isCascade, int spawnerIndex) => Weighted;

    public void UpdateMaxPerLevelValue(TileObject.Type type) { }
    public void InitRandomGroups() { }
    public void OnTurnStarted() { }
    public void OnGameLogicInitialized() { }

    public bool ApplyTemporaryTopTileSwitch(GameGrid grid, int sourceX, int sourceY, int targetX, int targetY) => false;
    public void CancelTemporaryTopTileSwitch() { }
    public Match? GetMatch(GameGrid grid, int x, int y, bool ignoreRest) => null;
    public Match.Type FindMatchType(GameGrid grid, int x, int y) => Match.Type.Empty;
    public bool CheckMatch(GameGrid grid, int x, int y) => false;
    public bool ContainsMatches(GameGrid grid) => false;
    public void SetIsSquareMatchOn(bool isOn) { }

    public Match? FindMatchSuggestion(IGameLogic gameLogic, IMatchLogic matchLogic, bool validateMatches) => null;

    public bool Shuffle(GameGrid grid, bool validateAllMatches, bool placeMatchOpportunity) => true;
    public bool ShuffleInSteps(GameGrid grid, bool validateAllMatches, bool placeMatchOpportunity) => true;
    public bool ShuffleNextStep() => true;
    public bool GetShuffleDone() => true;
    public void SetMaximumMatchesPerShuffle(int count) { }
    public void SetMinimumMatchesPerShuffle(int count) { }
    public void SetShufflerType(ShufflerType type) { }
}
