using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed class CoinTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().StartRoom();
    private readonly List<IslandItemCollectedEvent> m_collected = [];

    public CoinTests() => EventManager.ConnectFor<IslandItemCollectedEvent>(SimManager.Instance!, m_collected.Add);

    public void Dispose() => m_stage.Dispose();

    [Theory]
    [InlineData(12, "4 2 2 2 2")]
    [InlineData(3, "3 0 0 0 0")]
    [InlineData(0, "")]
    public void A_burst_carries_the_whole_amount(int amount, string shares)
    {
        MakeSpot().SpawnCoins(amount);
        Assert.Equal(shares, string.Join(' ', Items().Select(static item => item.CoinsCount)));
    }

    [Fact]
    public void The_next_burst_flies_between_the_ways_of_the_last()
    {
        var spot = MakeSpot();
        spot.SpawnCoins(5);
        spot.SpawnGems(5);
        float[] ways = [.. Items().Select(static item => item.Get<Body>()!.Velocity).Select(static way => (MathF.Atan2(-way.Z, way.X) * 180 / MathF.PI + 359.99f) % 360)];
        float[] sorted = [.. ways.Order()];
        Assert.All(sorted.Zip(sorted.Skip(1)), static pair => Assert.Equal(36, pair.Second - pair.First, 1));
        Assert.Equal(5, Items().Count(static item => item.m_itemType == Inventory.ItemTypes.HardCoin));
    }

    [Fact]
    public void A_coin_flies_away_when_a_hatchling_finds_it_or_by_itself()
    {
        m_stage.AddHatchling("ch1_h1_pip", new Vector3(0, 0, -8));
        var found = Make(Inventory.ItemTypes.BirdCoin).Copy<IslandCoin>();
        found.Transform.Position = new Vector3(0, 0.4f, -8);
        found.CoinsCount = 7;
        var left = Make(Inventory.ItemTypes.HardCoin).Copy<IslandCoin>();
        left.Transform.Position = new Vector3(4, 0.4f, -2);
        left.CoinsCount = 2;
        m_stage.World.StepSeconds(0.5);
        Assert.Equal((true, false), (found.IsCollected, left.IsCollected));
        m_stage.World.StepSeconds(1);
        Assert.Equal((Inventory.ItemTypes.BirdCoin, 7), (Assert.Single(m_collected).type, m_collected[0].count));
        m_stage.World.StepSeconds(3);
        Assert.False(left.IsCollected);
        m_stage.World.StepSeconds(2);
        Assert.Equal((Inventory.ItemTypes.HardCoin, 2, false), (m_collected[1].type, m_collected[1].count, left.IsAlive));
    }

    private static IslandCoinsController MakeSpot() => new SceneObject("Spot").Add(new IslandCoinsController
    {
        m_coinTemplate = Make(Inventory.ItemTypes.BirdCoin), m_gemTemplate = Make(Inventory.ItemTypes.HardCoin),
    });

    private static Template Make(Inventory.ItemTypes type) => new("Coin", made =>
    {
        made.Tag = RoomTags.Collectable;
        made.Add(new SphereCollider { Radius = 0.3f, IsTrigger = true });
        made.Add(new Body { HasGravity = false });
        made.Add(new IslandCoin { m_itemType = type });
    });

    private List<IslandCoin> Items() => [.. m_stage.World.Scenes.Roots.Select(static root => root.Get<IslandCoin>()).OfType<IslandCoin>()];
}
