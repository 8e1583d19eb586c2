namespace Plumora.Board;

public partial class GridShuffler : IGridShuffler
{
    public GridShuffler(GameRandom random, bool isNewReshuffleOn, int minimumMatchesPerShuffle, int maximumMatchesPerShuffle) => throw new NotImplementedException();

    public bool IsShufflingFailed => throw new NotImplementedException();
    public bool Shuffle(GameGrid grid, bool validateAllMatches, bool placeMatchOpportunity) => throw new NotImplementedException();
    public bool ShuffleInSteps(GameGrid grid, bool validateAllMatches, bool placeMatchOpportunity) => throw new NotImplementedException();
    public bool ShuffleNextStep() => throw new NotImplementedException();
    public bool GetShuffleDone() => throw new NotImplementedException();
    public void SetMaximumMatchesPerShuffle(int count) => throw new NotImplementedException();
    public void SetMinimumMatchesPerShuffle(int count) => throw new NotImplementedException();
    public void SetShufflerType(ShufflerType type) => throw new NotImplementedException();
}
