using static Plumora.Board.TileObject;
using Type = Plumora.Board.TileObject.Type;

namespace Plumora.Board;

public class SmartTargetTests
{
    // Pieces stand in row 3 from the left; the bird starts far below them.
    [Theory]
    [InlineData("Enemy1 Static11", "Static11 Enemy1", 1)]
    [InlineData("Matchable2 Blocker3 Blocker1 Blocker1", "Matchable2 Blocker3 Blocker1", 2)]
    [InlineData("StaticMushroom Static10 GrassRollHP2", "StaticMushroom GrassRollHP2", 2)]
    [InlineData("Matchable1 Hero2 Lava", "", 2)]
    [InlineData("Static5 Static7 Static1 Matchable1", "", 2)]
    [InlineData("MatchableInIce1 ExtraMoves1 MatchableInGoo1", "", 1)]
    [InlineData("Hero4 Static3 Static5 Hero4", "", 2)]
    [InlineData("Hero4 Enemy13 Static8 Matchable1", "Hero4 Enemy13", 3)]
    public void TakesWhatTheGoalsNeedThenWhatIsUseful(string row, string goals, int expectedColumn)
    {
        using PieceBoard board = new(6, 5);
        List<TileObject> pieces = [.. row.Split(' ').Select((name, x) => board.Put(x, 3, Enum.Parse<Type>(name)))];
        board.SetGoals([.. goals.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => Goal(Enum.Parse<Type>(name)))]);
        var bird = board.Put(4, 0, Type.Hero4);

        bird.ApplyMove(1, 0, board);

        Assert.Equal([expectedColumn], Enumerable.Range(0, 6).Where(x => board.Grid.GetTile(x, 3)!.IsSmartTargeted));
        board.Settle();
        Assert.True(bird.IsDisposed);
        var target = pieces[expectedColumn];
        Assert.True(target.IsDisposed || target.Damage > 0 || target.IsHero);
    }

    [Fact]
    public void HelpsAFishByClearingWhatIsUnderIt()
    {
        using PieceBoard board = new(6, 5);
        board.Put(1, 3, Type.Fish);
        var under = board.Put(1, 2, Type.Blocker1);
        board.Put(0, 3, Type.Fish);
        board.Put(0, 2, Type.Static4);
        board.SetGoals(Goal(Type.Fish));
        board.Move(board.Put(4, 0, Type.Hero4), 1, 0);
        Assert.Equal(DisposeReasons.Hero, under.DisposeReason);
    }

    [Fact]
    public void TakesABareMudCellWhenMudIsTheGoal()
    {
        using PieceBoard board = new(6, 5);
        board.Grid.SetTileType(1, 3, GridTile.Type.Mud1);
        board.Grid.SetTileHealth(1, 3, 1);
        board.Put(1, 3, Type.Matchable1);
        board.Put(0, 3, Type.Lava);
        board.SetGoals(new LevelObjective { tileType = GridTile.Type.Mud1, count = 3 });
        var bird = board.Put(4, 0, Type.Hero4);
        bird.ApplyMove(1, 0, board);
        Assert.True(board.Grid.GetTile(1, 3)!.IsSmartTargeted);
    }

    [Fact]
    public void HitsAroundItsStartThenItsTarget()
    {
        using PieceBoard board = new(7, 5);
        var bird = board.Put(2, 1, Type.Hero4);
        board.Put(6, 4, Type.Static1);
        board.Fill(Type.Blocker2);
        List<TileObject> blocks = [.. board.Grid.GetTileObjects().Where(piece => piece.IsBreakable)];
        board.Move(bird, 0, 1);
        Assert.Equal("6,4 2,0 1,1 3,1 2,2", board.Damaged(blocks));
        Assert.Equal((true, "6,4"), (bird.IsDisposed, $"{bird.X},{bird.Y}"));
    }

    [Fact]
    public void TwoBirdsOfOneTurnTakeDifferentDistantPiecesByTheDraw()
    {
        string first = Play(5);
        Assert.Equal(first, Play(5));
        Assert.Contains(Enumerable.Range(6, 10), seed => Play(seed) != first);

        static string Play(long seed)
        {
            using PieceBoard board = new(7, 7, seed);
            var left = board.Put(1, 1, Type.Hero4);
            var right = board.Put(5, 5, Type.Hero4);
            board.Fill(Type.Matchable1);
            left.ApplyMove(1, 0, board);
            right.ApplyMove(1, 0, board);
            List<IGridTile> targets = [];
            for (int i = 0; i < 49; i++)
            {
                if (board.Grid.GetTile(i % 7, i / 7) is { IsSmartTargeted: true } tile)
                {
                    targets.Add(tile);
                }
            }

            Assert.Equal(2, targets.Count);
            board.Settle();
            Assert.False(board.Grid.HasHeroes);
            return string.Join(' ', targets.Select(tile => $"{tile.X},{tile.Y}"));
        }
    }

    [Fact]
    public void WithNothingToHitItHopsOnceAndGoes()
    {
        using PieceBoard board = new(5, 3);
        var bird = board.Put(2, 1, Type.Hero4);
        board.Move(bird, 1, 0);

        // It stands still for its last step, which the next part of the turn plays.
        board.Settle();
        Assert.Equal((true, "3,1"), (bird.IsDisposed, $"{bird.X},{bird.Y}"));
    }

    // A bird beside the start of the jump flies along the jumper's other side.
    [Theory]
    [InlineData(2, 2, "1,0")]
    [InlineData(3, 1, "0,1")]
    public void LaunchesTheBirdsAroundItsStart(int x, int y, string direction)
    {
        using PieceBoard board = new(6, 5);
        var bird = board.Put(2, 1, Type.Hero4);
        board.Put(x, y, Type.Hero1);
        board.Put(5, 4, Type.Static1);
        board.Move(bird, -1, 0);
        Assert.Contains("Launched Hero1 " + direction, board.Events);
        Assert.False(board.Grid.HasHeroes);
    }

    private static LevelObjective Goal(Type type) => new() { tileObjectType = type, count = 5 };
}
