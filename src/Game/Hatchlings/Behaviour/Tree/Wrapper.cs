namespace GameBT;

/// <summary>Does something before its one child begins, and after it has ended in whatever way.</summary>
public sealed class Wrapper(string name) : Composite(name)
{
    public Action? onInitialize;
    public Action<Status>? onTerminate;

    protected override void OnInitialize() => onInitialize?.Invoke();

    protected override Status Update() => m_children[0].Enabled ? m_children[0].Tick() : Status.Success;

    protected internal override void OnTerminate(Status status)
    {
        onTerminate?.Invoke(status);
        base.OnTerminate(status);
    }
}
