namespace Plumora.Board;

public class ValueTests
{
    [Theory]
    [InlineData(5, 0, 0)]
    [InlineData(0, 1, 1)]
    [InlineData(-1, 0, 2)]
    [InlineData(0, -3, 3)]
    [InlineData(0, 0, -1)]
    [InlineData(1, 1, -1)]
    public void DirectionsAreCountedFromTheRight(int x, int y, int expected) =>
        Assert.Equal(expected, new IntVec2(x, y).ToDir4Index());

    [Theory]
    [InlineData(0, 0, 0, 0, "0,0")]
    [InlineData(0, 0, 1, 1, "0,1")]
    [InlineData(0, 0, 5, 5, "2,3")]
    [InlineData(2, 2, 6, 6, "4,4")]
    public void TheMiddleOfAnEvenBlockLeansLeftAndUp(int x1, int y1, int x2, int y2, string expected) =>
        Assert.Equal(expected, new IntRect(x1, y1, x2, y2).Center.ToString());

    [Fact]
    public void CellsCompareByValueAndKind()
    {
        Assert.False(new IntVec2(1, 2).Equals((object)new IntVec3(1, 2, 0)));
        Assert.True(new IntVec2(1, 2) * -1 == new IntVec2(-1, -2));
        Assert.Equal(7, IntVec2.Zero.ManhattanDistance(new IntVec2(-3, 4)));
        Assert.Equal(int.MinValue, IntVec2.Zero.ManhattanDistance(new IntVec2(int.MinValue, 0)));
        Assert.Equal("1,-2,3", new IntVec3(1, -2, 3).ToString());
    }

    [Theory]
    [InlineData(3, -1, 0, 1, "3,2,0 2,2,0")]
    [InlineData(3, 5, 9, -1, "3,2,0 4,2,0")]
    [InlineData(1, 0, -1, -1, "1,2,0 1,1,0 1,0,0")]
    [InlineData(5, 1, 0, -1, "")]
    [InlineData(9, 1, 0, -1, "")]
    public void AScanFollowsOneLineToTheEdge(int x, int dx, int dy, int limit, string expected)
    {
        List<IntVec3> seen = [];
        new GameGrid(5, 4, null).Scan(new IntVec3(x, 2, 0), new IntVec2(dx, dy), limit, (position, _) =>
        {
            seen.Add(position);
            return seen.Count < 20;
        });
        Assert.Equal(expected, string.Join(' ', seen));
    }

    // Replays of every level depend on these numbers.
    [Theory]
    [InlineData(123456, 6, "3 5 1 1 4 1 3 4")]
    [InlineData(123456, 8, "3 7 7 3 2 0 5 2")]
    [InlineData(123456, 100, "23 47 67 85 38")]
    [InlineData(-5, 10, "1 1 3 8 2")]
    public void ASeedGivesItsNumbers(long seed, int bound, string expected)
    {
        GameRandom random = new(seed);
        int count = expected.Split(' ').Length;
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, count).Select(_ => random.NextInt(bound))));
        Assert.Equal(count, random.NextDebugCounter);
    }

    [Fact]
    public void TheGeneratorGivesWholeNumbersToo()
    {
        GameRandom random = new(0);
        Assert.Equal((-1155484576, -723955400, 1033096058), (random.NextInt(), random.NextInt(), random.NextInt()));
        Assert.Equal(-5025562857975149833, new GameRandom(42).NextLong());
        Assert.Throws<ArgumentException>(() => random.NextInt(0));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(81)]
    public void SkippedNumbersAreDrawnAllTheSame(int count)
    {
        GameRandom drawing = new(-3);
        for (int i = 0; i < count; i++)
        {
            drawing.NextInt();
        }

        GameRandom skipping = new(-3);
        skipping.SkipInts(count);
        Assert.Equal((drawing.GetSeed(), drawing.NextDebugCounter), (skipping.GetSeed(), skipping.NextDebugCounter));
    }
}
