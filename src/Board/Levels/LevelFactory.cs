namespace Plumora.Board;

/// <summary>Turns a level file into a playable board.</summary>
public static class LevelFactory
{
    public static void InitializeLevel(GameGrid grid, CascadeLogic cascadeLogic, IMatchLogic matchLogic, IGridShuffler gridShuffler, GameRandom random, IGridFeeder gridFeeder, Level level) => throw new NotImplementedException();
}
