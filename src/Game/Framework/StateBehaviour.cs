using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A component that is one state of a machine.</summary>
public abstract class StateBehaviour : Component
{
    private FSM.State? m_state;

    public FSM.State State => m_state ??= new FSM.State
    {
        name = Name,
        onEnter = OnEnter,
        onExit = OnExit,
        onUpdate = OnUpdate,
    };

    protected virtual void OnEnter(FSM.State state) { }
    protected virtual void OnExit(FSM.State state) { }
    protected virtual void OnUpdate(FSM.State state) { }
}
