namespace GameBT;

/// <summary>A sequence that is played several times; a new round begins with the next tick.</summary>
/// <param name="countMin">Rounds, or the fewest of them.</param>
/// <param name="countMax">Above 0, the number of rounds is drawn and stays below this.</param>
public sealed class Repeat(string name, int countMin, int countMax) : Composite(name)
{
    private int m_index;
    private int m_count;
    private int m_iteration;

    protected override void OnInitialize()
    {
        m_index = m_iteration = 0;
        m_count = countMax >= 1 ? LookRandom.Range(countMin, countMax) : countMin;
    }

    protected override Status Update()
    {
        if (m_count < 1)
            return Status.Success;
        var result = Walk(ref m_index, Status.Success);
        if (result != Status.Success)
            return result;
        m_index = 0;
        return ++m_iteration < m_count ? Status.Running : Status.Success;
    }
}
