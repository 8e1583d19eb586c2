namespace GameBT;

/// <summary>Two children: whenever the first one succeeds, the second begins anew.</summary>
public sealed class Restarter(string name) : Composite(name)
{
    protected override Status Update()
    {
        var condition = m_children[0];
        var body = m_children[1];
        if (condition.Enabled && condition.Tick() == Status.Success && body.Enabled)
            body.Abort();
        return body.Enabled ? body.Tick() : Status.Success;
    }
}
