namespace GameBT;

/// <summary>Asks its children from the first on each tick, so that an earlier one can take over from the one that runs.</summary>
public sealed class ActiveSelector(string name) : Selector(name)
{
    protected override void OnInitialize() => m_index = -1;

    protected override Status Update()
    {
        int previous = m_index;
        m_index = 0;
        var result = base.Update();
        if (previous >= 0 && previous < m_children.Count && previous != m_index)
            m_children[previous].Abort();
        return result;
    }
}
