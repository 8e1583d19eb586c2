using System.Collections;
using System.Numerics;

namespace Plumora.Engine;

public class WorldTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly List<string> m_log = [];

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void A_copy_creates_children_first_and_runs_first_when_the_frame_begins()
    {
        var template = new Template("Bird", bird =>
        {
            bird.Add(new Probe("parent", m_log));
            new SceneObject("Wing", bird).Add(new Probe("wing", m_log));
        });
        var copy = template.Copy();

        Assert.Equal("Bird(Clone)", copy.Name);
        Assert.Equal(["wing create", "parent create", "wing enable", "parent enable"], m_log);
        m_log.Clear();
        m_world.Step();
        Assert.Equal(["wing first", "parent first", "wing tick", "parent tick"], m_log);

        m_log.Clear();
        copy.SetActive(false);
        m_world.Step();
        copy.SetActive(true);
        m_world.Step();
        Assert.Equal(["parent disable", "wing disable", "wing enable", "parent enable", "wing tick", "parent tick"], m_log);

        m_log.Clear();
        copy.Remove();
        copy.Remove();
        Assert.True(copy.IsAlive);
        m_world.Step();
        Assert.False(copy.IsAlive);
        Assert.Equal(2, m_log.Count(line => line.EndsWith("destroy")));

        // What is gone can't be put back among the living.
        copy.MakeLast();
        m_world.Scenes.KeepAlive(copy);
        Assert.DoesNotContain(copy, m_world.Scenes.Roots);
    }

    [Fact]
    public void Components_of_an_object_keep_their_order_when_one_is_switched_off_and_on()
    {
        var host = new SceneObject("Host");
        var first = host.Add(new Probe("first", m_log));
        host.Add(new Probe("second", m_log));
        m_world.Step();
        first.Enabled = false;
        first.Enabled = true;
        m_log.Clear();
        m_world.Step();
        Assert.Equal(["first tick", "second tick"], m_log);
    }

    [Fact]
    public void Stopping_a_routine_from_outside_runs_its_clean_up()
    {
        var host = new SceneObject("Host").Add(new Probe("host", m_log));
        m_world.Step();
        m_log.Clear();

        IEnumerator Steps()
        {
            try
            {
                m_log.Add("begin");
                yield return null;
                m_log.Add("next frame");
                yield return Wait.Seconds(0.5f);
                m_log.Add("after seconds");
                yield return Inner();
                m_log.Add("never");
            }
            finally
            {
                m_log.Add("cleaned");
            }
        }

        IEnumerator Inner()
        {
            while (true)
                yield return null;
        }

        var routine = host.StartRoutine(Steps());
        Assert.Equal(["begin"], m_log);
        m_world.Step();
        Assert.Contains("next frame", m_log);
        m_world.StepSeconds(0.45);
        Assert.DoesNotContain("after seconds", m_log);
        m_world.StepSeconds(0.1);
        Assert.Contains("after seconds", m_log);
        host.Object.SetActive(false);
        Assert.False(routine.IsRunning);
        Assert.Equal("cleaned", m_log.Last(line => line is "cleaned" or "never"));
    }

    [Fact]
    public void A_tween_ends_exactly_and_calls_back_once()
    {
        var moved = new SceneObject("Moved");
        int completed = 0;
        moved.MoveLocal(new Vector3(3, 4, 5), 0.5f).SetEase(Ease.OutBack).OnComplete(() => completed++);
        moved.Delay(0, () => completed += 10);
        m_world.Step();
        Assert.Equal(10, completed);
        Assert.NotEqual(Vector3.Zero, moved.Transform.LocalPosition);
        m_world.StepSeconds(0.5);
        Assert.Equal(new Vector3(3, 4, 5), moved.Transform.LocalPosition);
        Assert.Equal(11, completed);

        // A path's points: start, end control, start control, end.
        moved.MovePath([Vector3.Zero, new(0, 10, 0), new(10, 0, 0), new(10, 10, 0)], 1);
        m_world.StepSeconds(0.25);
        Assert.True(moved.Transform.Position.X > moved.Transform.Position.Y);
        m_world.Time.TimeScale = 0;
        var before = moved.Transform.Position;
        m_world.StepSeconds(1);
        Assert.Equal(before, moved.Transform.Position);
    }

    [Fact]
    public void Places_follow_parents_and_rectangles_follow_anchors()
    {
        var parent = new SceneObject("Parent");
        parent.Transform.LocalPosition = new Vector3(10, 0, 0);
        parent.Transform.LocalAngle = 90;
        parent.Transform.SetScale(2);
        var child = new SceneObject("Child", parent);
        child.Transform.LocalPosition = new Vector3(1, 0, 0);
        Assert.Equal(0, Vector3.Distance(new Vector3(10, 2, 0), child.Transform.Position), 1e-4f);
        child.SetParent(null);
        Assert.Equal(0, Vector3.Distance(new Vector3(10, 2, 0), child.Transform.LocalPosition), 1e-4f);
        Assert.Equal(90, child.Transform.LocalAngle, 1e-3f);
        Assert.Equal(2, child.Transform.LocalScale.X, 1e-3f);

        // In a room, parents are turned in depth.
        parent.Transform.LocalAngles = new Vector3(20, 70, 10);
        var tip = child.Transform.ToWorld(new Vector3(1, 2, 3));
        child.SetParent(parent);
        Assert.Equal(0, Vector3.Distance(tip, child.Transform.ToWorld(new Vector3(1, 2, 3))), 1e-4f);
        child.SetParent(null);
        Assert.Equal(0, Vector3.Distance(tip, child.Transform.ToWorld(new Vector3(1, 2, 3))), 1e-4f);

        var panel = new SceneObject("Panel", null, isRect: true);
        panel.Rect.Size = new Vector2(400, 200);
        var bar = new SceneObject("Bar", panel, isRect: true);
        bar.Rect.AnchorMin = new Vector2(0, 1);
        bar.Rect.AnchorMax = Vector2.One;
        bar.Rect.Pivot = new Vector2(0.5f, 1);
        bar.Rect.SizeDelta = new Vector2(-40, 50);
        Assert.Equal(new Vector2(360, 50), bar.Rect.Size);
        Assert.Equal(new Vector3(0, 100, 0), bar.Transform.Position);
        panel.Rect.Size = new Vector2(600, 300);
        Assert.Equal(new Vector2(560, 50), bar.Rect.Size);
        Assert.Equal(new Vector3(0, 150, 0), bar.Transform.Position);
    }

    private sealed class Probe(string name, List<string> log) : Component
    {
        protected override void OnCreate() => log.Add(name + " create");
        protected override void OnEnabled() => log.Add(name + " enable");
        protected override void OnDisabled() => log.Add(name + " disable");
        protected override void OnFirstRun() => log.Add(name + " first");
        protected override void Tick() => log.Add(name + " tick");
        protected override void OnDestroyed() => log.Add(name + " destroy");
    }
}
