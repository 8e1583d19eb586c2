using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class RadialSpawnerTests : IDisposable
{
    private readonly World m_world = new();

    public void Dispose() => m_world.Dispose();

    [Theory]
    [InlineData(true, 0, "0,200 200,0 0,-200 -200,0")]
    [InlineData(false, 0, "0,200 -200,0 0,-200 200,0")]
    [InlineData(false, MathF.PI / 2, "-200,0 0,-200 200,0 0,200")]
    public void Things_stand_evenly_around_the_middle(bool clockwise, float rotation, string places)
    {
        var spawner = new SceneObject("Ring").Add(
            new RadialSpawner2D { m_template = new Template("Thing", static _ => { }), Clockwise = clockwise, InitialRotation = rotation });
        spawner.Spawn(0, false);
        spawner.Spawn(4, false);
        Assert.Equal(places, string.Join(' ', Enumerable.Range(0, 4).Select(i => Place(spawner.GetObject(i)))));
        Assert.Same(spawner.GetObject(3), spawner.GetObject(9));
    }

    [Fact]
    public void Things_that_grow_out_of_the_middle_each_tell_of_their_arrival()
    {
        int arrived = 0;
        var spawner = new SceneObject("Ring").Add<RadialSpawner2D>();
        spawner.AnimationEnded += () => arrived++;
        SceneObject[] things = [new("A"), new("B"), new("C")];
        spawner.Spawn(things, true);
        Assert.Equal(Vector3.Zero, things[1].Transform.LocalScale);
        m_world.StepSeconds(1.1);
        Assert.Equal(3, arrived);
        Assert.Equal(Vector3.One, things[1].Transform.LocalScale);
        Assert.Equal("0,200", Place(things[0]));
        spawner.Clear(destroy: false);
        Assert.Same(spawner.Object, things[0].Parent);
    }

    private static string Place(SceneObject thing) =>
        $"{MathF.Round(thing.Transform.LocalPosition.X) + 0},{MathF.Round(thing.Transform.LocalPosition.Y) + 0}";
}
