using System.Collections;

namespace Plumora.Engine;

public class FrameTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly List<string> m_log = [];

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Everything_has_its_turn_in_the_frame()
    {
        var watched = new SceneObject("Watched");
        var hooks = watched.Add(new Hooks(m_log));
        m_world.ReadingInput += () => m_log.Add("input");
        m_world.LayingOut += () => m_log.Add("layout");
        m_world.Drawing += () => m_log.Add("drawing");
        m_world.Step(0.01);

        m_log.Clear();
        hooks.StartRoutine(Routine());
        hooks.StartRoutine(Last());
        watched.Delay(0, () => m_log.Add("delayed call"));
        m_world.Tweens.Value(watched, 0, 1, 0, _ => m_log.Add("tween"));
        var leaving = new SceneObject("Leaving");
        leaving.Removed += () => m_log.Add("removal");
        leaving.Remove();
        m_world.Post(() => m_log.Add("answer"));
        m_world.Step(0.02);
        Assert.Equal(
            ["answer", "input", "fixed", "tick", "routine", "delayed call", "tween", "late", "removal", "layout", "drawing", "end"], m_log);

        IEnumerator Routine()
        {
            yield return null;
            m_log.Add("routine");
        }

        IEnumerator Last()
        {
            yield return Wait.EndOfFrame;
            m_log.Add("end");
        }
    }

    [Fact]
    public void Each_clock_goes_its_own_way()
    {
        var noon = new DateTimeOffset(2031, 5, 4, 12, 0, 0, TimeSpan.Zero);
        m_world.Time.Provider = new StillClock(noon);
        new SceneObject("Watched").Add(new Hooks(m_log));
        m_world.Time.TimeScale = 2;
        m_world.StepSeconds(1);
        Assert.Equal(2, m_world.Time.Time, 1e-4f);
        Assert.Equal(1, m_world.Time.RealTime, 1e-4f);
        Assert.Equal(100, m_log.Count(line => line == "fixed"), 1d);

        // A frame that hangs for three seconds moves the game by a tenth, and the real clock by all of it.
        m_world.Step(3);
        Assert.Equal(2.2f, m_world.Time.Time, 1e-4f);
        Assert.Equal(4, m_world.Time.RealTime, 1e-4f);
        m_world.Time.TimeScale = 1000;
        Assert.Equal(100, m_world.Time.TimeScale);
        m_world.Time.TimeScale = 0;
        m_log.Clear();
        m_world.StepSeconds(0.5);
        Assert.Equal(2.2f, m_world.Time.Time, 1e-4f);
        Assert.DoesNotContain("fixed", m_log);
        Assert.Equal(noon.UtcDateTime, m_world.Time.UtcNow);
    }

    private sealed class Hooks(List<string> log) : Component
    {
        protected override void FixedTick() => log.Add("fixed");
        protected override void Tick() => log.Add("tick");
        protected override void LateTick() => log.Add("late");
    }

    private sealed class StillClock(DateTimeOffset now) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => now;
    }
}
