using System.Numerics;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed class CollectTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().StartRoom();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void One_of_two_eats_the_fruit_that_fell()
    {
        var tree = m_stage.AddToy<FruitsSpawner>(FruitTree.Kind, new Vector3(0, 0, -5));
        var two = new[] { m_stage.AddHatchling("ch1_h1_pip", new Vector3(-2, 0, -9)), m_stage.AddHatchling("ch1_h2_dotty", new Vector3(2, 0, -9)) };
        tree.Spawn();
        Assert.True(m_stage.World.StepUntil(() => m_stage.World.Scenes.FindComponent<IslandFruit>() != null, 120));
        var fruit = m_stage.World.Scenes.FindComponent<IslandFruit>()!;
        int most = 0;
        Assert.True(m_stage.World.StepUntil(() =>
        {
            most = Math.Max(most, two.Count(static one => one.Get<CollectItemsSubTree>()!.Collectable is { IsCollected: false }));
            return fruit.IsCollected;
        }, 60 * 30));
        Assert.Equal(1, most);
        Assert.Contains("hatchling_eat", m_stage.Heard);
        Assert.Contains(two, static one => one.SkelAnim.CurrentName == "EATING_FRUIT");
        m_stage.World.StepSeconds(3);
        Assert.False(fruit.IsAlive);
        Assert.DoesNotContain(SimManager.Instance!.OwnedResources, static resource => resource.resource is { Name: "Fruit(Clone)" });
    }
}
