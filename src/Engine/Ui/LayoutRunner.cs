namespace Plumora.Engine;

/// <summary>Asks every arranging component, innermost first, until none has anything left to change.</summary>
public sealed class LayoutRunner
{
    // Sizes travel from labels up to panels and back down to what fills them; deeper nests than this don't occur.
    private const int MostRounds = 8;

    private readonly World m_world = World.Current;
    private readonly List<(int Depth, Arranger Arranger)> m_arrangers = [];
    private bool m_isSorted = true;

    public LayoutRunner() => m_world.LayingOut += Run;

    /// <summary>Also callable within a frame, by who needs final sizes at once.</summary>
    public void Run()
    {
        if (!m_isSorted)
        {
            m_arrangers.Sort(static (left, right) => right.Depth.CompareTo(left.Depth));
            m_isSorted = true;
        }

        for (int round = 0; round < MostRounds; round++)
        {
            bool hasChanged = false;
            for (int i = 0; i < m_arrangers.Count; i++)
                hasChanged |= m_arrangers[i].Arranger.Refresh();
            if (!hasChanged)
                return;
        }
    }

    internal void Add(Arranger arranger)
    {
        int depth = 0;
        for (var at = arranger.Object.Parent; at != null; at = at.Parent)
            depth++;
        m_arrangers.Add((depth, arranger));
        m_isSorted = false;
    }

    internal void Remove(Arranger arranger)
    {
        for (int i = 0; i < m_arrangers.Count; i++)
        {
            if (m_arrangers[i].Arranger != arranger)
                continue;
            m_arrangers.RemoveAt(i);
            return;
        }
    }
}
