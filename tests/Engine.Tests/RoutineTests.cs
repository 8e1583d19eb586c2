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

    private sealed class Breath : Component;
}
