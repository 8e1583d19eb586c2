namespace Plumora.Board;

public class BoardSortTests
{
    // Ties keep the places that replays recorded: a faster or stable sort would change every old playout.
    [Theory]
    [InlineData(3, 507470u)]
    [InlineData(16, 3910707003u)]
    [InlineData(17, 3090835911u)]
    [InlineData(100, 257125821u)]
    [InlineData(1000, 3456016531u)]
    public void TiesAlwaysEndInTheSamePlaces(int count, uint expected)
    {
        GameRandom random = new(count);
        List<(int Key, int Place)> items = [.. Enumerable.Range(0, count).Select(i => (random.NextInt(5), i))];
        BoardSort.Sort(items, Comparer<(int Key, int Place)>.Create((a, b) => a.Key.CompareTo(b.Key)));

        Assert.Equal(items.Select(item => item.Key).Order(), items.Select(item => item.Key));
        Assert.Equal(expected, items.Aggregate(17u, (hash, item) => (hash * 31) + (uint)item.Place));
    }

    [Fact]
    public void OrdersThatContradictThemselvesLoseNothing()
    {
        GameRandom random = new(5);
        Comparer<int>[] comparers =
        [
            Comparer<int>.Create((_, _) => -1),
            Comparer<int>.Create((_, _) => 1),
            Comparer<int>.Create((_, _) => random.NextInt(3) - 1),
        ];
        foreach (var comparer in comparers)
        {
            List<int> items = [.. Enumerable.Range(0, 300)];
            BoardSort.Sort(items, comparer);
            Assert.Equal(Enumerable.Range(0, 300), items.Order());
        }
    }
}
