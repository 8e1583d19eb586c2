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

    /// <summary>Hosts a routine here, as long as this component lives and its object is active. It runs at once up to its first wait.</summary>
    public Routine StartRoutine(IEnumerator steps) => World.Routines.Start(this, steps);

    public void StopAllRoutines() => World.Routines.StopAll(this);

    public T? Get<T>() where T : class => Object.Get<T>();

    public void Remove() => Object.RemoveComponent(this);

    /// <summary>Once, when its whole object stands and is active for the first time; children first.</summary>
    protected internal virtual void OnCreate() { }

    /// <summary>Each time it begins to run: after all that was built with it has been created.</summary>
    protected internal virtual void OnEnabled() { }

    /// <summary>Each time it stops running, also before it goes.</summary>
    protected internal virtual void OnDisabled() { }

    /// <summary>Once, before its first tick: whoever made the object has set all that it needs.</summary>
    protected internal virtual void OnFirstRun() { }

    /// <summary>Every 0.02 s of game time, before the bodies move.</summary>
    protected internal virtual void FixedTick() { }

    /// <summary>Every frame, before routines and tweens go on.</summary>
    protected internal virtual void Tick() { }

    /// <summary>Every frame, when all have moved and before the interface is laid out.</summary>
    protected internal virtual void LateTick() { }

    /// <summary>The window was minimised, or stands again; no frame runs in between.</summary>
    protected internal virtual void OnApplicationPause(bool paused) { }

    /// <summary>The player turned to another window, or back to this one. The game goes on meanwhile.</summary>
    protected internal virtual void OnApplicationFocus(bool focused) { }

    /// <summary>The player closes the game. One that is killed isn't told.</summary>
    protected internal virtual void OnApplicationQuit() { }

    /// <summary>Once, when it goes; only if it was ever created. What it holds stays readable.</summary>
    protected internal virtual void OnDestroyed() { }
}
