using System.Collections;

namespace Plumora.Engine;

public class RoutineTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly List<string> m_log = [];

    public void Dispose() => m_world.Dispose();

    [Theory]
    [InlineData(false, "begin, stopped, given back")]
    [InlineData(true, "begin, stopped, given back, outer given back")]
    public void A_routine_that_ends_itself_gives_back_once(bool isNested, string expected)
    {
        var host = new SceneObject("Host").Add<Breath>();

        IEnumerator Steps()
        {
            try
            {
                m_log.Add("begin");
                yield return null;
                host.Object.SetActive(false);
                m_log.Add("stopped");
                yield return null;
                m_log.Add("never");
            }
            finally
            {
                m_log.Add("given back");
            }
        }

        IEnumerator Outer()
        {
            try
            {
                yield return Steps();
                m_log.Add("never");
            }
            finally
            {
                m_log.Add("outer given back");
            }
        }

        var routine = host.StartRoutine(isNested ? Outer() : Steps());
        m_world.Step();
        m_world.Step();
        Assert.False(routine.IsRunning);
        Assert.Equal(expected, string.Join(", ", m_log));
    }

    [Fact]
    public void A_fault_ends_the_routine_that_has_it_and_nothing_else()
    {
        var faults = new List<string>();
        m_world.OnFault = (_, fault) => faults.Add(fault.Message);
        var host = new SceneObject("Host").Add<Breath>();
        int others = 0;

        IEnumerator Failing(bool inWait)
        {
            try
            {
                yield return inWait ? Wait.Until(() => others == 0 ? false : throw new InvalidOperationException("in a wait")) : null;
                throw new InvalidOperationException("in a step");
            }
            finally
            {
                m_log.Add("given back");
            }
        }

        IEnumerator Other()
        {
            while (true)
            {
                yield return null;
                others++;
            }
        }

        host.StartRoutine(Failing(inWait: false));
        host.StartRoutine(Failing(inWait: true));
        host.StartRoutine(Other());
        m_world.Step();
        m_world.Step();
        m_world.Step();
        Assert.Equal(["in a step", "in a wait"], faults);
        Assert.Equal(["given back", "given back"], m_log);
        Assert.Equal(3, others);
    }

    [Fact]
    public void A_routine_that_never_waits_ends_with_a_fault_instead_of_holding_up_the_game()
    {
        var faults = new List<string>();
        m_world.OnFault = (where, _) => faults.Add(where);

        IEnumerator Restless()
        {
            while (true)
                yield return Wait.Seconds(0);
        }

        Assert.False(new SceneObject("Host").Add<Breath>().StartRoutine(Restless()).IsRunning);
        Assert.Equal([nameof(Breath)], faults);
    }

    [Fact]
    public void Each_wait_goes_by_its_own_clock_and_the_last_value_can_be_read()
    {
        var host = new SceneObject("Host").Add<Breath>();
        bool isReady = false;
        (string Name, object Wait)[] waits =
        [
            ("next frame", false), ("game", Wait.Seconds(1)), ("real", Wait.RealSeconds(1)), ("test", Wait.Until(() => isReady)),
            ("limit", Wait.UntilOrTimeout(() => false, 1.5f, "a popup that never opens")), ("routine", host.StartRoutine(Sleep())),
        ];

        IEnumerator Sleep()
        {
            yield return Wait.Seconds(2.6f);
        }

        IEnumerator Steps(string name, object wait)
        {
            yield return wait;
            m_log.Add(name);
            yield return name == "game";
        }

        m_world.Time.TimeScale = 2;
        Routine[] routines = [.. waits.Select(wait => host.StartRoutine(Steps(wait.Name, wait.Wait)))];
        Assert.Equal(false, routines[0].Current);
        m_world.StepSeconds(0.6);
        Assert.Equal(["next frame", "game"], m_log);
        m_world.StepSeconds(1);
        isReady = true;
        m_world.Step();
        Assert.Equal(["next frame", "game", "real", "routine", "limit", "test"], m_log);
        m_world.Step();
        Assert.Equal([false, true, false, false, false, false], routines.Select(routine => routine.Current));
        Assert.DoesNotContain(routines, routine => routine.IsRunning);
    }

    [Fact]
    public void At_the_end_of_a_frame_the_layout_is_final()
    {
        var column = Canvas.Make("Canvas").AddColumn("Column");
        column.FitHeight = true;
        var host = column.Object.Add<Breath>();

        IEnumerator Grow()
        {
            yield return null;
            column.Object.AddBox("Row").Sized(100, 250);
            yield return Wait.EndOfFrame;
            m_log.Add(column.Rect.Height.ToString());
        }

        host.StartRoutine(Grow());
        m_world.Step();
        Assert.Equal(["250"], m_log);
    }

    private sealed class Breath : Component;
}
