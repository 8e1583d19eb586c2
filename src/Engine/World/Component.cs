using System.Collections;

namespace Plumora.Engine;

/// <summary>One behaviour or look of a scene object. Components of one object run in the order in which they were added.</summary>
public abstract class Component : IHasRect
{
    private bool m_enabled = true;

    internal bool m_isCreated;
    internal bool m_isRunning;
    internal bool m_hadFirstRun;

    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    /// <summary>The object's interface rectangle; only for objects of the interface.</summary>
    public UIRect Rect => (UIRect)Object.Transform;

    public World World => Object.World;

    public string Name => Object.Name;

    /// <summary>False once the component or its object has been removed; its data stays readable.</summary>
    public bool IsAlive { get; internal set; } = true;

    /// <summary>Enabled itself and on an object that is active in the scene.</summary>
    public bool IsRunning => m_isRunning;

    public bool Enabled
    {
        get => m_enabled;
        set
        {
            if (m_enabled == value)
                return;
            m_enabled = value;
            Object?.RefreshComponent(this);
            if (m_isRunning && Object!.ComponentList[^1] != this)
                World.Objects.RestoreOrder(this);
        }
    }

    /// <summary>Hosts a routine here. It runs at once up to its first wait and ends with this component's object.</summary>
    public Routine StartRoutine(IEnumerator steps) => World.Routines.Start(this, steps);

    public void StopAllRoutines() => World.Routines.StopAll(this);

    public T? Get<T>() where T : class => Object.Get<T>();

    public void Remove() => Object.RemoveComponent(this);

    protected internal virtual void OnCreate() { }
    protected internal virtual void OnEnabled() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnFirstRun() { }
    protected internal virtual void FixedTick() { }
    protected internal virtual void Tick() { }
    protected internal virtual void LateTick() { }
    protected internal virtual void OnApplicationPause(bool paused) { }
    protected internal virtual void OnApplicationFocus(bool focused) { }
    protected internal virtual void OnApplicationQuit() { }
    protected internal virtual void OnDestroyed() { }
}
