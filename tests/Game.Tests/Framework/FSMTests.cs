using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class FSMTests : IDisposable
{
    private readonly World m_world = new();
    private readonly List<string> m_log = [];
    private readonly FSM m_fsm = new() { trackStateHistory = true };
    private readonly SceneObject m_owner = new("Level");
    private readonly FSM.State m_a;
    private readonly FSM.State m_b;
    private readonly FSM.State m_c;

    public FSMTests()
    {
        Log.Sink = (_, line) => m_log.Add(line);
        (m_a, m_b, m_c) = (State("A"), State("B"), State("C"));
    }

    public void Dispose()
    {
        m_world.Dispose();
        Log.Sink = null;
    }

    [Fact]
    public void The_first_transition_that_accepts_wins_and_the_any_state_is_asked_before()
    {
        Assert.Equal("Null", m_fsm.CurrentStateName);
        m_a.On(Events.TurnStarted, m_b).On(Events.TurnStarted, m_c);
        m_b.On(Events.TurnStarted, m_a);
        m_fsm.Start(m_a, m_owner);
        m_fsm.ProcessEvent(Events.LevelFailed);
        m_fsm.ProcessEvent(Events.TurnStarted);
        Assert.Equal(["+A", "-A", "+B"], m_log);
        m_fsm.AnyState.On(Events.TurnStarted, m_c);
        m_fsm.ProcessEvent(Events.TurnStarted);
        m_fsm.ProcessEvent(Events.TurnStarted);
        Assert.Equal(["A", "B", "C", "C"], m_fsm.stateHistory);
        Assert.Equal(["-B", "+C", "-C", "+C"], m_log[3..]);
    }

    [Fact]
    public void A_condition_fires_after_the_update_and_one_at_a_time()
    {
        m_a.When((from, to) => from == m_a && to == m_b, m_b);
        m_b.When((_, _) => true, m_c);
        m_a.onUpdate = _ => m_log.Add("update");
        m_fsm.Start(m_a, m_owner);
        Assert.True(m_fsm.IsCurrent(m_a));
        m_fsm.Update();
        Assert.Equal(["+A", "update", "-A", "+B"], m_log);
        Assert.Equal("B", m_fsm.curStateName);
        m_fsm.Update();
        Assert.Equal("C", m_fsm.curStateName);
    }

    [Fact]
    public void A_switch_within_a_callback_is_complete_before_the_callback_goes_on()
    {
        m_a.On(Events.TurnEnded, m_b);
        m_b.On(Events.TurnEnded, m_c);
        m_b.onEnter = _ =>
        {
            m_fsm.ProcessEvent(Events.TurnEnded);
            m_log.Add("B goes on in " + m_fsm.CurrentStateName);
        };
        m_fsm.Start(m_a, m_owner);
        m_fsm.ProcessEvent(Events.TurnEnded);
        Assert.Equal(["+A", "-A", "-B", "+C", "B goes on in C"], m_log);
    }

    [Fact]
    public void No_state_at_all_is_told_and_only_the_any_state_leads_out()
    {
        m_fsm.logEnterEnabled = m_fsm.logExitEnabled = true;
        m_fsm.Start(m_a, m_owner);
        m_fsm.SetCurrentState(null);
        Assert.Equal(
            [
                "[FSM] Exit Null on Level", "[FSM] Enter A on Level", "+A", "[FSM] Exit A on Level", "-A",
                "[FSM] Enter  on Level", "Your are setting null as current state! Level",
            ], m_log);
        m_fsm.Update();
        m_fsm.AnyState.On(Events.LevelStarted, m_b);
        m_fsm.ProcessEvent(Events.LevelStarted);
        Assert.True(m_fsm.IsCurrent(m_b));
    }

    private FSM.State State(string name) => new()
    {
        name = name,
        onEnter = state => m_log.Add("+" + state.name),
        onExit = state => m_log.Add("-" + state.name),
    };
}
