/*
 * Builds a leaf from delegates that Behaviour.Tick drives; onUpdate must be set unless a subclass
 * replaces Update, while the others may stay null.
 */
namespace GameBT;

/// <summary>A leaf that does something.</summary>
public class BTAction(string name) : Behaviour("Action_" + name)
{
    public Action? onInitialize;
    public Action<Status>? onTerminate;
    public Func<Status>? onUpdate;

    protected override void OnInitialize() => onInitialize?.Invoke();

    protected override Status Update() => onUpdate!();

    protected internal override void OnTerminate(Status status) => onTerminate?.Invoke(status);
}
