using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>
/// Named states with enter, exit and update callbacks. A transition fires on an offered event or on a condition tried once a
/// frame; those of the any-state are tried first, then those of the current state, and the first that accepts wins.
/// </summary>
public sealed class FSM
{
    private State? m_currentState = new() { name = "Null" };
    private SceneObject? m_owner;

    public bool logEnterEnabled;
    public bool logExitEnabled;
    public bool trackStateHistory;
    public readonly List<string> stateHistory = [];
    public string curStateName = "";

    public State AnyState { get; } = new() { name = "AnyState" };
    public State? CurrentState => m_currentState;
    public string CurrentStateName => m_currentState?.name ?? "";

    private string OwnerName => m_owner is { IsAlive: true } ? m_owner.Name : "";

    public void Start(State startState, SceneObject? owner)
    {
        m_owner = owner;
        SetCurrentState(startState);
    }

    public bool IsCurrent(State state) => m_currentState == state;

    public void SetCurrentState(State? state)
    {
        if (m_currentState is { } left)
        {
            if (logExitEnabled)
                Log.Info("[FSM] Exit " + left.name + " on " + OwnerName);
            left.onExit(left);
        }

        m_currentState = state;
        if (trackStateHistory && state != null)
            stateHistory.Add(state.name);
        if (logEnterEnabled)
            Log.Info("[FSM] Enter " + state?.name + " on " + OwnerName);
        if (state != null)
            state.onEnter(state);
        else
            Log.Error("Your are setting null as current state! " + OwnerName);
    }

    /// <summary>Tries the event transitions; an id that none accepts is forgotten.</summary>
    public void ProcessEvent(Events id)
    {
        if (Target(AnyState, id) is { } any)
            SetCurrentState(any.to);
        else if (m_currentState is { } current && Target(current, id) is { } found)
            SetCurrentState(found.to);
    }

    /// <summary>Updates the current state, then lets at most one condition transition fire.</summary>
    public void Update()
    {
        if (m_currentState is not { } updated)
            return;
        updated.onUpdate(updated);
        if (m_currentState is { } current && (Target(AnyState, current) ?? Target(current, current)) is { } found)
            SetCurrentState(found.to);
        curStateName = CurrentStateName;
    }

    private static Transition? Target(State from, Events id)
    {
        foreach (var transition in from.transitions)
        {
            if (transition.processEvent(id))
                return transition;
        }

        return null;
    }

    private static Transition? Target(State from, State current)
    {
        foreach (var transition in from.transitions)
        {
            if (transition.condition(current, transition.to))
                return transition;
        }

        return null;
    }

    public sealed class State
    {
        public string name = "";
        public Action<State> onEnter = static _ => { };
        public Action<State> onExit = static _ => { };
        public Action<State> onUpdate = static _ => { };
        public readonly List<Transition> transitions = [];
        public FSM? fsm;

        public State AddTransition(Transition transition)
        {
            transitions.Add(transition);
            return this;
        }

        /// <summary>The usual transition: on one event id.</summary>
        public State On(Events id, State to) => AddTransition(new Transition { to = to, processEvent = offered => offered == id });

        public State When(Func<State, State, bool> condition, State to) =>
            AddTransition(new Transition { to = to, condition = condition });
    }

    public sealed class Transition
    {
        public required State to;
        public Func<Events, bool> processEvent = static _ => false;
        public Func<State, State, bool> condition = static (_, _) => false;
    }
}
