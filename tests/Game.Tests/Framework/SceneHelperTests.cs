using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class SceneHelperTests : IDisposable
{
    private readonly World m_world = new();

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Bodies_that_are_pushed_apart_stay_slow_for_a_moment()
    {
        var wall = new SceneObject("Wall");
        wall.Add(new BoxCollider { Size = new Vector3(1, 4, 4), Bounciness = 1 });
        var ball = new SceneObject("Ball");
        ball.Transform.Position = new Vector3(2, 0, 0);
        var body = ball.Add(new Body { HasGravity = false, Velocity = new Vector3(-8, 0, 0) });
        ball.Add(new SphereCollider { Radius = 0.5f });
        ball.Add<LimitRigidBodyRepelSpeed>();
        m_world.StepSeconds(0.1);
        Assert.Equal(-8, body.Velocity.X, 0.1f);
        m_world.StepSeconds(0.2);
        Assert.InRange(body.Velocity.X, 2, 3.01f);
        body.Velocity = new Vector3(8, 0, 0);
        m_world.StepSeconds(0.1);
        Assert.Equal(3, body.Velocity.X, 0.01f);
        m_world.StepSeconds(0.5);
        body.Velocity = new Vector3(8, 0, 0);
        m_world.StepSeconds(0.1);
        Assert.Equal(8, body.Velocity.X, 0.01f);
    }

    [Fact]
    public void Small_helpers_do_their_one_thing()
    {
        var parent = new SceneObject("Parent");
        var hidden = new SceneObject("Guide", parent);
        hidden.Add<DeactivateOnStartBehaviour>();
        var shaken = new SceneObject("Shaken", parent);
        shaken.Add(new PerlinShake { m_maxOffset = new Vector3(2, 1, 0) });
        var effect = new SceneObject("Steam", parent).Add(new ParticleEffect { PlaysAtOnce = false, IsKept = true }).Load("reward_puff");
        var property = effect.Object.Add<ParticleSystemPlayProperty>();
        float most = 0;
        for (int i = 0; i < 300; i++)
        {
            m_world.Step();
            var place = shaken.Transform.LocalPosition;
            Assert.True(Math.Abs(place.X) <= 2 && Math.Abs(place.Y) <= 1 && place.Z == 0);
            most = Math.Max(most, Math.Abs(place.X));
        }

        Assert.True(most > 0.2f);
        Assert.False(hidden.ActiveSelf || effect.IsPlaying);
        property.m_play = true;
        m_world.Step();
        m_world.Step();
        Assert.True(effect.IsPlaying);
    }
}
