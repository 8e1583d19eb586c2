using System.Numerics;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed class ShowTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().StartRoom();

    public void Dispose() => m_stage.Dispose();

    /// <summary>Each gives the hatchling back as it was, wherever it had been taken, and can be dragged again.</summary>
    [Theory]
    [InlineData("tub")]
    [InlineData("drink")]
    [InlineData("use")]
    [InlineData("piano")]
    public void A_show_plays_to_its_end_and_gives_the_hatchling_back(string kind)
    {
        var (toy, hatchling) = Begin(kind);
        Assert.True(hatchling.IsExternalAnimation);
        Assert.True(m_stage.World.StepUntil(() => !hatchling.IsExternalAnimation, 60 * 40));
        Assert.Null(hatchling.Object.Parent);
        Assert.Equal(Vector3.One, hatchling.Transform.LocalScale);
        Assert.Equal(kind != "piano", toy.AllowDragging);
        Assert.True(SimManager.Instance!.LockResource(toy.Object, toy.m_activityPoints[0], 1));
    }

    [Fact]
    public void Called_off_an_animated_use_ends_at_once_and_a_bath_goes_on()
    {
        var (use, dancer) = Begin("use");
        var (_, bather) = Begin("tub", 3);
        EventManager.SendEvent(new GameEvent(GameEventTypes.DecoUseAbort, null, null));
        Assert.False(dancer.IsExternalAnimation);
        Assert.True(use.AllowDragging);
        Assert.True(bather.IsExternalAnimation);
    }

    [Theory]
    [InlineData("tub")]
    [InlineData("drink")]
    [InlineData("use")]
    [InlineData("piano")]
    public void A_decoration_that_vanishes_lets_its_hatchling_go(string kind)
    {
        var (toy, hatchling) = Begin(kind);
        m_stage.World.StepSeconds(1);
        toy.Object.SetActive(false);
        Assert.False(hatchling.IsExternalAnimation);
        Assert.True(hatchling.Object.IsActive);
        Assert.Null(hatchling.Object.Parent);
    }

    private (Decoration Toy, HatchlingBT Hatchling) Begin(string kind, float x = 0)
    {
        var toy = m_stage.AddToy<Decoration>(kind, new Vector3(x, 0, -6));
        var hatchling = m_stage.AddHatchling("ch1_h1_pip", new Vector3(x, 0, -9));
        Assert.True(hatchling.SetDecorationToUse(toy));
        hatchling.UseDecoration();
        return (toy, hatchling);
    }
}
