namespace GameBT;

/// <summary>A node of a behaviour tree. It begins afresh on each tick after one on which it didn't go on running.</summary>
public abstract class Behaviour(string name)
{
    public string Name { get; } = name;

    /// <summary>Its share where the parent draws one of its children.</summary>
    public float Weight { get; set; } = 1;

    /// <summary>Parents pass over a child that is switched off.</summary>
    public bool Enabled { get; set; } = true;

    public Status Status { get; private set; }

    public BehaviourTree Tree { get; internal set; } = null!;

    public bool IsRunning => Status == Status.Running;

    public bool IsTerminated => Status is Status.Success or Status.Failure;

    public Status Tick()
    {
        if (Status != Status.Running)
            OnInitialize();
        Status = Update();
        // Ending may reset the node, while the parent still has to hear how it went.
        var result = Status;
        if (result != Status.Running)
            OnTerminate(result);
        return result;
    }

    public void Abort()
    {
        OnTerminate(Status.Aborted);
        Status = Status.Aborted;
    }

    /// <summary>Forgets how it ended, without a call.</summary>
    public void Reset() => Status = Status.Invalid;

    public void SetWeight(float weight) => Weight = weight;

    public override string ToString() => $"{Name}: {Status}";

    protected virtual Status Update() => Status.Invalid;

    protected virtual void OnInitialize() { }

    protected internal virtual void OnTerminate(Status status) { }
}
