using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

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
        Vector3[] places = [.. pyramid.Blocks.Select(static block => block.Transform.LocalPosition)];
        Assert.Equal(6, places.Length);
        ITappedInRoom tapped = pyramid;
        tapped.OnTapped();
        m_stage.World.StepSeconds(2);
        Assert.Contains(pyramid.Blocks, block => Vector3.Distance(block.Transform.LocalPosition, places[Index(block)]) > 0.3f);
        Assert.All(pyramid.Blocks, static block => Assert.True(float.IsFinite(block.Transform.Position.Length())));
        tapped.OnTapped();
        m_stage.World.StepSeconds(1 + 5 * 0.2 + 0.1);
        AssertWhole();
        // Left in ruins, it returns by itself.
        pyramid.Blocks[5].Get<Body>()!.Push(new Vector3(2, 1, 0));
        m_stage.World.StepSeconds(2);
        Assert.False(IsInPlace(pyramid.Blocks[5]));
        m_stage.World.StepSeconds(32);
        AssertWhole();

        int Index(SceneObject block) => pyramid.Blocks.ToList().IndexOf(block);
        bool IsInPlace(SceneObject block) => Vector3.Distance(block.Transform.LocalPosition, places[Index(block)]) < 0.1f;

        void AssertWhole()
        {
            Assert.All(pyramid.Blocks, block => Assert.True(IsInPlace(block)));
            Assert.All(pyramid.Blocks, static block => Assert.False(block.Get<Body>()!.IsKinematic));
        }
    }
}
