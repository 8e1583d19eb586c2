using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class RadialSpawnerTests : IDisposable
{
    private readonly GameStage m_stage = new();
    private readonly RadialSpawner2D m_spawner;

    public RadialSpawnerTests() =>
        m_spawner = new SceneObject("Ring").Add(new RadialSpawner2D { m_template = new Template("Slot", static _ => { }) });

    public void Dispose() => m_stage.Dispose();

    [Theory]
    [InlineData(true, 0, 1, "0,200 200,0 0,-200 -200,0")]
    [InlineData(false, 0, 1, "0,200 -200,0 0,-200 200,0")]
    [InlineData(true, 0.25f, 0.5f, "-200,0 -141,141 0,200 141,141")]
    public void Objects_lie_on_the_ring_in_equal_steps(bool clockwise, float firstTurn, float arcTurn, string places)
    {
        (m_spawner.Clockwise, m_spawner.InitialRotation, m_spawner.Arc) = (clockwise, firstTurn * MathF.Tau, arcTurn * MathF.Tau);
        m_spawner.Spawn(0, false);
        m_spawner.Spawn(4, false);
        Assert.Equal(places, string.Join(' ', m_spawner.Object.Children.Select(child => Round(child.Transform.LocalPosition))));
        Assert.Same(m_spawner.GetObject(0), m_spawner.GetObject(-1));
        Assert.Same(m_spawner.GetObject(3), m_spawner.GetObject(9));
        m_spawner.Clear(true);
        Assert.Empty(m_spawner.Object.Children);
    }

    [Fact]
    public void Growing_out_of_the_middle_ends_once_for_each()
    {
        int ended = 0;
        m_spawner.AnimationEnded += () => ended++;
        m_spawner.Spawn(3, true);
        m_stage.World.StepSeconds(0.5);
        Assert.Equal("0,100", Round(m_spawner.GetObject(0).Transform.LocalPosition));
        m_stage.World.StepSeconds(0.6);
        Assert.Equal(3, ended);
    }

    private static string Round(Vector3 place) => $"{(int)MathF.Round(place.X)},{(int)MathF.Round(place.Y)}";
}
