using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class PathMoverTests : IDisposable
{
    private readonly World m_world = new();
    private readonly List<string> m_log = [];
    private readonly SceneObject m_path = new("Path");
    private readonly PathMover m_mover;

    public PathMoverTests()
    {
        AddNode("0", Vector3.Zero, 1);
        AddNode("1", new Vector3(3, 0, 0), 1);
        AddNode("hidden", new Vector3(9, 9, 0), 1).SetActive(false);
        AddNode("2", new Vector3(3, 4, 0), 2).Transform.LocalAngle = 90;
        m_mover = new SceneObject("Cloud").Add(new PathMover { PathRoot = m_path, m_onComplete = () => m_log.Add("end") });
    }

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void It_goes_round_as_often_as_told_and_ends_on_the_last_node()
    {
        Assert.Equal(5, m_mover.GetPathDuration(), 3);
        m_mover.Loop = 1;
        Assert.Equal(10, m_mover.GetPathDuration(), 3);

        m_mover.Play();
        m_world.StepSeconds(4);
        Assert.Equal(1, m_mover.CurrentNode);
        Assert.Equal(2, m_mover.Transform.Position.Y, 0.1f);
        Assert.Equal(45, m_mover.Transform.LocalAngle, 2f);
        m_world.StepSeconds(12);
        Assert.Equal(["1", "2", "0", "1", "end", "2"], m_log);
        Assert.Equal(new Vector3(3, 4, 0), m_mover.Transform.Position);
        Assert.False(m_mover.IsActive || m_mover.IsPlaying);
        Assert.Same(m_mover.GetNode(2), m_mover.GetNextNode());

        // At its end already, it ends again and stays ready.
        m_mover.Play();
        Assert.Equal(["end", "2", "end"], m_log[^3..]);
        m_mover.SetPosition(3);
        m_mover.SetPosition(0);
        m_mover.Play();
        Assert.True(m_mover.IsPlaying);
    }

    [Fact]
    public void A_new_start_outlives_the_stop_before_it()
    {
        m_mover.Play();
        m_world.StepSeconds(1);
        m_mover.TogglePause();
        m_world.StepSeconds(1);
        Assert.Equal(0.78f, m_mover.Transform.Position.X, 0.05f);
        m_mover.Play();
        m_world.StepSeconds(1);
        Assert.Equal(2.22f, m_mover.Transform.Position.X, 0.05f);

        m_mover.SetPosition(1);
        m_mover.Play();
        m_world.StepSeconds(1);
        Assert.Equal(2, m_mover.Transform.Position.Y, 0.1f);
        m_mover.Stop();
        m_world.StepSeconds(1);
        Assert.Equal(2, m_mover.Transform.Position.Y, 0.1f);
        Assert.False(m_mover.IsActive);
    }

    private SceneObject AddNode(string name, Vector3 place, float speed)
    {
        var node = new SceneObject(name, m_path);
        node.Transform.LocalPosition = place;
        node.Add(new PathNode { Speed = speed, OnReached = () => m_log.Add(name) });
        return node;
    }
}
