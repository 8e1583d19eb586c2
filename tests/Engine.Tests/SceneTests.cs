using System.Numerics;

namespace Plumora.Engine;

public sealed class SceneTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly List<string> m_log = [];

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void A_scene_stands_whole_before_its_first_run_and_takes_along_all_but_the_survivors()
    {
        m_world.Scenes.Register("Beach", () =>
        {
            new SceneObject("Crab").Add(new Hook { FirstRun = _ => m_log.Add(m_world.Scenes.Find("Boat") != null ? "sees the boat" : "alone") });
            new SceneObject("Boat").Add(new Hook { Create = boat => boat.Object.Remove(), FirstRun = _ => m_log.Add("never") });
            new SceneObject("Boat") { Tag = "Second" };
        });
        m_world.Scenes.Register("Hill", () => { });
        SceneObject guest = new("Guest"), local = new("Local");
        m_world.Scenes.KeepAlive(guest);

        var load = m_world.Scenes.Load("Beach");
        Assert.True(local.IsAlive);
        m_world.Step();
        Assert.True(load.IsDone);
        Assert.Equal(["sees the boat"], m_log);
        Assert.Equal("Second", m_world.Scenes.Find("Boat")!.Tag);
        Assert.Equal((true, false), (guest.IsAlive, local.IsAlive));

        m_world.Scenes.GiveBack(guest);
        m_world.Scenes.LoadNow("Hill");
        Assert.False(guest.IsAlive);
        Assert.Empty(m_world.Scenes.Roots);
    }

    [Fact]
    public void Objects_may_go_and_come_while_all_are_ticking()
    {
        var herd = new List<SceneObject>();
        for (int i = 0; i < 5; i++)
        {
            int number = i;
            herd.Add(new SceneObject("Sheep"));
            herd[i].Add(new Hook
            {
                Frame = _ =>
                {
                    m_log.Add(number.ToString());
                    if (number == 1)
                        Scatter();
                },
            });
        }

        void Scatter()
        {
            herd[0].RemoveNow();
            herd[2].RemoveNow();
            herd[3].SetActive(false);
            herd[1].RemoveNow();
            new SceneObject("Lamb").Add(new Hook { Frame = _ => m_log.Add("lamb") });
        }

        m_world.Step();
        Assert.Equal(["0", "1", "4"], m_log);
        m_log.Clear();
        m_world.Step();
        Assert.Equal(["4", "lamb"], m_log);
    }

    [Fact]
    public void Movements_go_on_while_hidden_and_end_together_when_asked()
    {
        var moved = new SceneObject("Moved");
        moved.MoveLocalX(10, 1).OnComplete(() => m_log.Add("first"));
        moved.MoveLocalX(20, 1).OnComplete(() => m_log.Add("second"));
        moved.RotateTo(90, 1).SetRealTime();
        moved.SetActive(false);
        m_world.StepSeconds(0.5);
        // Of two on one value, the one started later is seen.
        Assert.Equal(10, moved.Transform.LocalPosition.X, 0.5f);

        m_world.Tweens.Pause(moved);
        m_world.StepSeconds(2);
        Assert.Equal(45, moved.Transform.LocalAngle, 1f);
        m_world.Tweens.Resume(moved);
        m_world.Time.TimeScale = 0;
        m_world.StepSeconds(1);
        Assert.Equal((90, true), (moved.Transform.LocalAngle, m_world.Tweens.IsMoving(moved)));

        moved.StopTweens(finish: true);
        Assert.Equal(["first", "second"], m_log);
        Assert.Equal(new Vector3(20, 0, 0), moved.Transform.LocalPosition);
    }

    private sealed class Hook : Component
    {
        public Action<Hook>? Create { get; init; }
        public Action<Hook>? FirstRun { get; init; }
        public Action<Hook>? Frame { get; init; }

        protected override void OnCreate() => Create?.Invoke(this);
        protected override void OnFirstRun() => FirstRun?.Invoke(this);
        protected override void Tick() => Frame?.Invoke(this);
    }
}
