using static Plumora.Board.LevelObjective;
using Type = Plumora.Board.TileObject.Type;

namespace Plumora.Board;

public class WinConditionTests
{
    [Theory]
    [InlineData(1, true, false, true, false)] // The last move wins.
    [InlineData(1, false, false, false, true)]
    [InlineData(5, false, false, false, false)]
    [InlineData(5, false, true, false, true)] // The board is stuck.
    [InlineData(5, true, true, true, false)]
    [InlineData(0, true, false, false, true)]
    public void TheGameEndsWhenItsGoalsOrItsMovesDo(int turns, bool reached, bool isStuck, bool isWon, bool isOver)
    {
        Level level = new() { data = { width = 2, height = 2 } };
        using StuckLogic logic = new(level, isStuck);
        CrumbixLevelWinCondition condition = new(logic, turns, "end");
        condition.AddObjective(new LevelObjective { tileObjectType = Type.Matchable1, count = 1 });
        condition.LevelStarted(logic);
        if (reached)
        {
            condition.ObjectDisposed(new MatchableTileObject(0, 0, Type.Matchable1));
        }

        condition.TurnConsumed();

        Assert.Equal((isWon, isOver), (condition.IsGameWon, condition.IsGameOver));
        condition.AddExtraTurns(5);
        Assert.Equal((turns + 4, turns), (condition.RemainingTurnCount, condition.MaxTurnCount));
    }

    [Fact]
    public void PiecesOfAKindAreCounted()
    {
        using PieceBoard board = new(4, 2);
        var goal = Start(board, new LevelObjective { tileObjectType = Type.Matchable1, count = 2 });
        MatchableTileObject piece = new(0, 0, Type.Matchable1);
        goal.ObjectDisposed(new MatchableTileObject(0, 0, Type.Matchable2));
        goal.ObjectDisposed(piece);
        Assert.False(goal.IsCompleted);
        goal.ObjectDisposed(piece);
        goal.ObjectDisposed(piece);
        Assert.Equal((true, -1), (goal.IsCompleted, goal.GetRemainingCount()));

        var goo = Start(
            board, new LevelObjective { tileObjectType = Type.Matchable1, count = 2, isGooRequired = true });
        goo.ObjectDisposed(piece);
        goo.ObjectDisposed(new MatchableTileObject(0, 0, Type.Matchable1, false, true, false));
        Assert.Equal(1, goo.GetCollectedCount());
    }

    [Fact]
    public void IceGoalsFollowTheBoard()
    {
        using var board = TextRows.Create("ab1", "cd2");
        LevelObjective record = new() { tileObjectGroupType = ObjectiveGroupType.Ice, count = -1, isDynamic = true };
        var goal = Start(board, record);
        Assert.Equal(4, goal.GetRequiredCount());
        var icy = board.Put(0, 0, Type.MatchableInIce5);
        goal.ObjectCreated(icy);
        goal.ObjectCreated(board.Put(2, 0, Type.Matchable1));
        goal.TileObjectChanged(icy, null, TileObject.ChangeType.IceDamaged);
        goal.ObjectDisposed(icy);
        Assert.Equal((5, 2), (goal.GetRequiredCount(), goal.GetCollectedCount()));

        List<string> lines = [];
        Log.Sink = (_, line) => lines.Add(line);
        record.isDynamic = false;
        Assert.True(Start(board, record).IsCompleted);
        Log.Sink = null;
        Assert.Equal(["Level : goals invalid setup for objective: Empty requiredCount=0"], lines);
    }

    [Fact]
    public void BirdsCountOnceAndOnlyWhenTheyFly()
    {
        using PieceBoard board = new(3, 3);
        var goal = Start(board, new LevelObjective { tileObjectGroupType = ObjectiveGroupType.Heroes, count = 2 });
        HeroTileObject bird = new(0, 0, Type.Hero1, 0);
        goal.ObjectDisposed(bird);
        goal.HeroConsumed(new HeroTileObject(0, 0, Type.Hero1, 0) { IsOriginal = false });
        Assert.Equal(0, goal.GetCollectedCount());
        goal.HeroConsumed(bird);
        Assert.Equal(1, goal.GetCollectedCount());
        Assert.True(goal.IsTileObjectObjective(bird));
    }

    [Fact]
    public void MudIsClearedAndGrassIsSpread()
    {
        using PieceBoard board = new(3, 2);
        board.Grid.SetTileType(0, 0, GridTile.Type.Mud1);
        board.Grid.SetTileType(1, 0, GridTile.Type.Mud1);
        var mud = Start(board, new LevelObjective { tileType = GridTile.Type.Mud1, count = -1 });
        var grass = Start(
            board, new LevelObjective { type = ObjectiveType.Spread, tileType = GridTile.Type.Grass, count = 2 });
        var tile = board.Grid.GetTileInternal(0, 0)!;

        mud.TileChanged(tile, GridTile.Type.Mud1);
        Assert.Equal((2, 0), (mud.GetRequiredCount(), mud.GetCollectedCount()));
        tile.TileType = GridTile.Type.Normal;
        mud.TileChanged(tile, GridTile.Type.Mud1);
        grass.TileChanged(tile, GridTile.Type.Mud1);
        tile.TileType = GridTile.Type.Grass;
        grass.TileChanged(tile, GridTile.Type.Normal);
        mud.TileChanged(tile, GridTile.Type.Mud1);
        grass.TileChanged(tile, GridTile.Type.Normal);
        Assert.Equal((true, true), (mud.IsCompleted, grass.IsCompleted));
    }

    private static ILevelObjective Start(PieceBoard board, LevelObjective record)
    {
        var objective = LevelObjectiveFactory.Create(record)!;
        objective.LevelStarted(board, "goals");
        return objective;
    }

    private sealed class StuckLogic : CrumbixGameLogic
    {
        public StuckLogic(Level level, bool isStuck)
            : base(level, 2, 2, 1)
        {
            m_gridShuffler = new GridShuffler(m_random, true, 1, 1);
            if (isStuck)
            {
                m_gridShuffler.Shuffle(m_grid, true, true);
            }
        }
    }
}
