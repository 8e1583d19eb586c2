namespace GameBT;

/// <summary>A leaf that tests something. It never keeps its answer, so a parallel asks it again on each tick.</summary>
public class BTCondition(string name) : BTAction("Condition_" + name)
{
    protected override Status Update()
    {
        var result = base.Update();
        return result != Status.Running ? result : throw new InvalidOperationException("Condition can't return status Running");
    }

    protected internal override void OnTerminate(Status status)
    {
        base.OnTerminate(status);
        Reset();
    }
}
