namespace Plumora.Board;

public class GridShufflerTests
{
    private static readonly string[] s_stuck =
    [
        "1234567",
        "2#45671",
        "3456712",
        "45f7123",
        "5671#34",
        "6712345",
        "7123456",
    ];

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AStuckBoardGetsAMoveAndNoReadyLine(bool isClever)
    {
        MatchLogic lines = new(false);
        HashSet<string> boards = [];
        for (int seed = 1; seed <= 40; seed++)
        {
            string? first = null;
            for (int attempt = 0; attempt < 2; attempt++)
            {
                using var board = TextRows.Create(seed, s_stuck);
                List<TileObject> pieces = [.. board.Grid.GetTileObjects()];
                Assert.Null(new MatchSuggester().FindMatchSuggestion(board, lines, false));

                GridShuffler shuffler = new(board.Random, isClever, 1, 1);
                Assert.True(shuffler.Shuffle(board.Grid, true, true));
                board.Settle();

                string print = BoardText.Print(board.Grid);
                Assert.Equal(first ??= print, print);
                Assert.Equal(pieces, board.Grid.GetTileObjects().OrderBy(pieces.IndexOf));
                Assert.False(lines.ContainsMatches(board.Grid));
                Assert.NotNull(new MatchSuggester().FindMatchSuggestion(board, lines, false));
                Assert.Equal((3, TileObject.Type.Matchable6), (board.Grid.GetTopTileObject(2, 3)!.TileY, board.Grid.GetTopTileObjectType(2, 3)));
            }

            boards.Add(first!);
        }

        Assert.InRange(boards.Count, 10, 40);
    }

    // Pieces on different layers, and dry ones, match nothing: a move made of them would leave the player stuck.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheMoveItPromisesCanBeMade(bool isClever)
    {
        int dryMoved = 0;
        for (int seed = 1; seed <= 200; seed++)
        {
            using var board = TextRows.Create(seed * 7919, "12345", "23451", "34512", "45123");
            GameRandom random = new(seed);
            for (int i = 0; i < 6; i++)
            {
                board.Grid.AddTileObject(random.NextInt(5), random.NextInt(4), 0, new StaticTileObject(0, 0, TileObject.Type.Static3, 1));
                board.Grid.GetTopTileObject(random.NextInt(5), random.NextInt(4))!.IsDry = true;
            }

            if (new GridShuffler(board.Random, isClever, 1, 1).Shuffle(board.Grid, true, true))
            {
                dryMoved += board.Grid.GetTileObjects().Count(static piece => piece is { IsDry: true, IsResting: false });
                board.Settle();
                Assert.NotNull(new MatchSuggester().FindMatchSuggestion(board, new MatchLogic(false), false));
            }
        }

        // They are shuffled like the others all the same.
        Assert.NotEqual(0, dryMoved);
    }

    // With one opportunity asked for, it lies beside the block that a single hit breaks, not beside the strong one.
    [Fact]
    public void TheCleverWayHelpsAgainstTheWeakestBlock()
    {
        for (int seed = 1; seed <= 20; seed++)
        {
            using var board = TextRows.Create(seed, "123456", "234561", "345612", "4561.3", "561234", "612345");
            board.Put(4, 2, TileObject.Type.Static3);
            board.Grid.RemoveTopTileObject(1, 2)!.Dispose();
            board.Put(1, 2, TileObject.Type.Static5);
            Assert.True(new GridShuffler(board.Random, true, 1, 1).Shuffle(board.Grid, true, true));
            board.Settle();
            var move = new MatchSuggester().FindMatchSuggestion(board, new MatchLogic(false), false)!;
            var distances = Enumerable.Range(0, 3)
                .Select(i => move.GetTile(i)!).Select(tile => Math.Abs(tile.X - 4) + Math.Abs(tile.Y - 2));
            Assert.Contains(1, distances);
        }
    }

    [Theory]
    [InlineData("12/34")] // No colour comes three times.
    [InlineData("ababab/bababa")] // Nothing can be lifted.
    [InlineData("1111/1111")] // No place without a line.
    public void AFailedReshuffleLeavesTheBoardAsItWas(string rows)
    {
        using var board = TextRows.Create(rows.Split('/'));
        string before = BoardText.Print(board.Grid);
        List<(TileObject, int, int)> pieces =
            [.. board.Grid.GetTileObjects().Select(piece => (piece, piece.TileX, piece.TileY))];
        GridShuffler shuffler = new(board.Random, true, 1, 1);

        Assert.False(shuffler.Shuffle(board.Grid, true, true));

        Assert.True(shuffler.IsShufflingFailed);
        Assert.True(shuffler.GetShuffleDone());
        Assert.Equal(before, BoardText.Print(board.Grid));
        Assert.All(pieces, entry => Assert.Equal(
            (entry.Item2, entry.Item3, true), (entry.Item1.TileX, entry.Item1.TileY, entry.Item1.IsResting)));
    }

    [Fact]
    public void StepsDoTheSameAsOneCall()
    {
        using var whole = TextRows.Create(3, s_stuck);
        using var steps = TextRows.Create(3, s_stuck);
        new GridShuffler(whole.Random, true, 1, 3).Shuffle(whole.Grid, true, true);
        GridShuffler shuffler = new(steps.Random, true, 1, 3);
        shuffler.ShuffleInSteps(steps.Grid, true, true);
        int count = 0;
        while (!shuffler.GetShuffleDone())
        {
            Assert.True(shuffler.ShuffleNextStep());
            count++;
        }

        Assert.Equal(2 + steps.Grid.Height, count);
        Assert.Equal(BoardText.Print(whole.Grid), BoardText.Print(steps.Grid));
    }

    [Fact]
    public void PositionsThatFormNoLineAreRefused()
    {
        Assert.StartsWith("CASE 1 ", Assert.Throws<ArgumentException>(
            () => new GridShuffler.MatchPosition(0, 0, 1, 0, 2, 1, 0, 0)).Message);
        Assert.StartsWith("CASE 2 ", Assert.Throws<ArgumentException>(
            () => new GridShuffler.MatchPosition(1, 0, 1, 0, 2, 0, 0, 0)).Message);
    }
}
