using Type = Plumora.Board.TileObject.Type;

namespace Plumora.Board;

public class GridFeederTests
{
    [Fact]
    public void WeightsDivideTheDraw()
    {
        using Fixture fixture = new(Weight(Type.Matchable1, 1), Weight(Type.Matchable2, 3));
        GameRandom draws = new(7);
        for (int i = 0; i < 50; i++)
        {
            Assert.Equal(draws.NextInt(4) == 0 ? Type.Matchable1 : Type.Matchable2, fixture.Feed());
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(int.MaxValue, 1)]
    public void WeightsThatCantBeDrawnAreTold(int first, int second)
    {
        using Fixture fixture = new(Weight(Type.Matchable1, first), Weight(Type.Matchable2, second));
        Assert.Contains("The weights of the pieces that may come (Matchable1, Matchable2)", Assert.Throws<InvalidOperationException>(() => fixture.Feed()).Message);
    }

    [Fact]
    public void LimitsHoldPerTurnAndPerLevel()
    {
        var perTurn = Weight(Type.Blocker1, 50);
        perTurn.maxPerTurn = 2;
        var perLevel = Weight(Type.Blocker2, 50);
        perLevel.maxPerLevel = 5;
        using Fixture fixture = new(Weight(Type.Matchable1, 1), perTurn, perLevel);
        List<Type> all = [];
        for (int turn = 0; turn < 4; turn++)
        {
            fixture.Feeder.OnTurnStarted();
            List<Type> types = [.. Enumerable.Range(0, 20).Select(_ => fixture.Feed())];
            Assert.Equal(2, types.Count(type => type == Type.Blocker1));
            all.AddRange(types);
        }

        Assert.Equal(5, all.Count(type => type == Type.Blocker2));
    }

    [Fact]
    public void ALongCascadeOutlivesItsQuotas()
    {
        TileObjectWeight[] weights = [Weight(Type.Matchable1, 1), Weight(Type.Matchable2, 1), Weight(Type.Matchable3, 1)];
        foreach (var weight in weights)
        {
            weight.maxPerTurn = 2;
            weight.maxTotal = 50;
        }

        List<string> lines = [];
        Log.Sink = (_, line) => lines.Add(line);
        using Fixture fixture = new(weights);
        fixture.Feeder.OnTurnStarted();
        List<Type> types = [.. Enumerable.Range(0, 30).Select(_ => fixture.Feed())];
        Log.Sink = null;

        Assert.All(types.Take(6).GroupBy(type => type), group => Assert.Equal(2, group.Count()));
        Assert.Single(lines);
    }

    // The one kind without a quota is at its maximum: the rest comes in spite of its quota, at one draw a piece.
    [Fact]
    public void WithNothingElseLeftAQuotaGivesWay()
    {
        var limited = Weight(Type.Matchable1, 1);
        limited.maxPerTurn = 1;
        var full = Weight(Type.Blocker1, 1);
        full.maxTotal = 1;
        using Fixture fixture = new(limited, full);
        fixture.Logic.Grid.AddTileObject(0, 0, new BreakableTileObject(0, 0, Type.Blocker1, 1));
        fixture.Feeder.OnTurnStarted();
        int drawsBefore = fixture.Logic.Random.NextDebugCounter;
        Assert.All(Enumerable.Range(0, 5), _ => Assert.Equal(Type.Matchable1, fixture.Feed()));
        Assert.Equal(5, fixture.Logic.Random.NextDebugCounter - drawsBefore);
    }

    [Fact]
    public void TheBoardsCountsSteerWhatComes()
    {
        var fish = Weight(Type.FishBasket, 1);
        fish.minTotal = 2;
        fish.maxTotal = 3;
        using Fixture fixture = new(Weight(Type.Matchable1, 1), fish);
        for (int count = 0; count < 4; count++)
        {
            List<Type> types = [.. Enumerable.Range(0, 30).Select(_ => fixture.Feed())];
            Assert.Equal((count < 3, count >= 2), (types.Contains(Type.FishBasket), types.Contains(Type.Matchable1)));
            fixture.Logic.Grid.AddTileObject(count, 0, new FishTileObject(count, 0, Type.Fish, -1));
        }
    }

    [Fact]
    public void SpawnersHaveTheirOwnWeights()
    {
        using Fixture fixture = new(
            level => level.levelParams.spawnerWeights =
            [
                new SpawnerWeight { overrideBase = true, tileObjectWeights = [Weight(Type.Lava, 1)] },
                new SpawnerWeight { tileObjectWeights = [Weight(Type.Blocker1, 1)] },
            ],
            Weight(Type.Matchable1, 1));
        Assert.All(Enumerable.Range(0, 20), _ => Assert.Equal(Type.Lava, fixture.Feed(spawner: 0)));
        Assert.Equal(
            [Type.Matchable1, Type.Blocker1], Enumerable.Range(0, 20).Select(_ => fixture.Feed(spawner: 1)).Distinct().Order());
        Assert.All(Enumerable.Range(0, 20), _ => Assert.Equal(Type.Matchable1, fixture.Feed(spawner: 2)));
    }

    // Two columns under three authored rows. Both go on from the highest row that any column reached.
    [Fact]
    public void AuthoredRowsComeFirst()
    {
        using Fixture fixture = new(
            level =>
            {
                level.data.width = 2;
                level.data.height = 7;
                level.data.gridFeederHeight = 4;
                level.data.tileObjectTypes = ["Blocker1", "Blocker2", "Blocker3", "Lava"];
                level.data.tileObjects = [[], [], [], [], [], [], [0], [0], [1], [], [2], [2], [3], [3]];
            },
            Weight(Type.Matchable1, 1));
        fixture.Feeder.OnTurnStarted();
        Assert.Equal(
            [Type.Blocker1, Type.Blocker2, Type.Blocker1, Type.Matchable1],
            [fixture.Feed(0), fixture.Feed(0), fixture.Feed(1), fixture.Feed(1)]);
        fixture.Feeder.OnTurnStarted();
        Assert.Equal([Type.Blocker3, Type.Blocker3], [fixture.Feed(0), fixture.Feed(1)]);
        fixture.Feeder.OnTurnStarted();
        Assert.Equal([Type.Lava, Type.Matchable1], [fixture.Feed(0), fixture.Feed(0)]);
    }

    [Fact]
    public void ThreeRandomColoursAreThreeColours()
    {
        using Fixture fixture = new(
            Weight(Type.Matchable1, 1000), Weight(Type.Matchable5, 1), Weight(Type.Blocker1, 9), Weight(Type.Matchable7, 1));
        fixture.Feeder.InitRandomGroups();
        Assert.Equal(
            [Type.Matchable1, Type.Matchable5, Type.Matchable7],
            new[] { Type.MatchableRandom1, Type.MatchableRandom2, Type.MatchableRandom3 }
                .Select(fixture.Feeder.GetRandomMatchableTileObjectType).Order());

        using Fixture poor = new(Weight(Type.Matchable1, 1), Weight(Type.Matchable5, 1), Weight(Type.Blocker1, 1));
        Assert.Throws<LevelException>(poor.Feeder.InitRandomGroups);
    }

    private static TileObjectWeight Weight(Type type, int weight) => new() { tileObjectType = type, weight = weight };

    private sealed class Fixture : IDisposable
    {
        public Fixture(params TileObjectWeight[] weights)
            : this(static _ => { }, weights)
        {
        }

        public Fixture(Action<Level> author, params TileObjectWeight[] weights)
        {
            Level level = new();
            level.data.width = 4;
            level.data.height = 4;
            level.levelParams.tileObjectWeights = weights;
            author(level);
            Logic = new CrumbixGameLogic(level, level.data.width, level.data.height - level.data.gridFeederHeight, 7);
            Feeder = new GridFeeder(Logic.Random, Logic, level);
            Feeder.OnGameLogicInitialized();
        }

        public CrumbixGameLogic Logic { get; }

        public GridFeeder Feeder { get; }

        public Type Feed(int x = -1, int spawner = -1) => Feeder.GetWeightedTileObjectType(true, x, true, spawner);

        public void Dispose() => Logic.Dispose();
    }
}
