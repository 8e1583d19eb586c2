using System.Numerics;

namespace Plumora.Engine;

public sealed class ParticleTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void A_burst_plays_out_and_takes_its_object_along()
    {
        var effect = ParticleEffect.Spawn("pop_berry", new Vector3(2, 3, 0));
        m_world.Step();
        Assert.True(effect.IsPlaying);
        Assert.True(effect.Count > 5);
        m_world.StepSeconds(2);
        Assert.False(effect.IsAlive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_trail_follows_until_it_is_stopped_or_alone_and_then_fades(bool isGone)
    {
        var bird = new SceneObject("Bird");
        var trail = ParticleEffect.Spawn("trail_pyrra", Vector3.Zero);
        trail.Followed = bird;
        for (int i = 0; i < 300; i++)
        {
            bird.Transform.LocalPosition += new Vector3(0.05f, 0, 0);
            m_world.Step();
        }

        Assert.Equal(bird.Transform.Position, trail.Transform.Position);
        Assert.True(trail.Count > 5);
        if (isGone)
            bird.RemoveNow();
        else
            trail.Stop();
        m_world.StepSeconds(1.5);
        Assert.False(trail.IsAlive);
    }

    [Fact]
    public void An_unknown_effect_is_over_at_once()
    {
        var effect = ParticleEffect.Spawn("no such effect", Vector3.Zero);
        m_world.StepSeconds(0.1);
        Assert.False(effect.IsAlive);
    }
}
