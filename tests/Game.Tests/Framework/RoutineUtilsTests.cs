using System.Collections;
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class RoutineUtilsTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly Component m_host;

    public RoutineUtilsTests() => m_host = new SceneObject("Host").Add<Switch>();

    public void Dispose()
    {
        m_world.Dispose();
        Log.Sink = null;
    }

    [Fact]
    public void Lerp_begins_and_ends_exactly_and_stands_while_game_time_does()
    {
        var values = new List<float>();
        var last = Vector3.Zero;
        m_host.StartRoutine(RoutineUtils.Lerp(0, 10, 1, values.Add));
        m_host.StartRoutine(RoutineUtils.Lerp(Vector3.One, new Vector3(0.1f, 0.7f, 3), 0.5f, value => last = value));
        Assert.Equal([0], values);
        Assert.Equal(Vector3.One, last);
        m_world.Time.TimeScale = 0;
        m_world.StepSeconds(1);
        Assert.All(values, value => Assert.Equal(0, value));
        m_world.Time.TimeScale = 1;
        values.Clear();
        m_world.StepSeconds(1.1);
        Assert.Equal(10, values[^1]);
        Assert.InRange(values.Count, 60, 61);
        Assert.Equal(new Vector3(0.1f, 0.7f, 3), last);
    }

    [Fact]
    public void A_wait_for_an_event_takes_the_next_one_and_leaves_no_handler()
    {
        var warnings = new List<string>();
        Log.Sink = (_, line) => warnings.Add(line);
        EventManager.SendSimpleEvent(Events.InGameTransitionFinished);
        var waiting = m_host.StartRoutine(RoutineUtils.WaitForSimpleEvent(Events.InGameTransitionFinished));
        m_world.StepSeconds(0.1);
        Assert.True(waiting.IsRunning);
        EventManager.SendSimpleEvent(Events.InGameTransitionFinished);
        Assert.True(waiting.IsRunning);
        m_world.Step();
        Assert.False(waiting.IsRunning);

        m_host.StartRoutine(RoutineUtils.WaitForSimpleEvent(Events.InGameTransitionFinished)).Stop();
        Assert.Empty(warnings);
        EventManager.Disconnect(Events.InGameTransitionFinished, () => { });
        Assert.Single(warnings);
    }

    [Fact]
    public void A_wait_for_a_tween_ends_with_it()
    {
        var tween = m_host.Object.Delay(0.1f, () => { });
        var waiting = m_host.StartRoutine(RoutineUtils.WaitForTween(tween));
        m_world.StepSeconds(0.05);
        Assert.True(waiting.IsRunning);
        m_world.StepSeconds(0.1);
        Assert.False(waiting.IsRunning);
        Assert.False(m_host.StartRoutine(RoutineUtils.WaitForTween(tween)).IsRunning);
    }

    [Fact]
    public void A_wait_in_real_time_can_be_waited_on_again()
    {
        int ticks = 0;
        IEnumerator Count(WaitForSecondsRealtime second)
        {
            while (true)
            {
                yield return second;
                ticks++;
            }
        }

        m_world.Time.TimeScale = 0;
        var old = new WaitForSecondsRealtime(1);
        m_world.StepSeconds(2);
        m_host.StartRoutine(Count(old));
        Assert.Equal(1, ticks);
        m_world.StepSeconds(3.5);
        Assert.Equal(4, ticks);
    }
}
