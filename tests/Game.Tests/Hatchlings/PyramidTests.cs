using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

public sealed class PyramidTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().StartRoom();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void Knocked_over_it_is_put_up_again_block_by_block()
    {
        var pyramid = m_stage.AddToy<Pyramid>("pyramid", new Vector3(0, 0, -6));
        m_stage.World.StepSeconds(2);
        Vector3[] places = [.. pyramid.Object.Children.Select(static block => block.Transform.LocalPosition)];
        Assert.Equal(6, places.Length);
        for (int i = 0; i < 3; i++)
            pyramid.Object.Children[i].Get<Body>()!.Push(new Vector3(3, 2, 0));
        m_stage.World.StepSeconds(2);
        Assert.Contains(pyramid.Object.Children, block => Vector3.Distance(block.Transform.LocalPosition, places[block.SiblingIndex]) > 0.3f);
        Assert.All(pyramid.Object.Children, static block => Assert.True(float.IsFinite(block.Transform.Position.Length())));
        pyramid.Rebuild();
        m_stage.World.StepSeconds(1 + 5 * 0.2 + 0.1);
        Assert.All(pyramid.Object.Children, block => Assert.True(Vector3.Distance(block.Transform.LocalPosition, places[block.SiblingIndex]) < 0.1f));
        Assert.All(pyramid.Object.Children, static block => Assert.False(block.Get<Body>()!.IsKinematic));
    }
}
