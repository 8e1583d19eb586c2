/*
 * Draws one child at the start and stays with it while it runs; when it fails, the next is drawn
 * from the rest within the same tick, and when none is left the whole fails.
 */
namespace GameBT;

/// <summary>Draws its children by weight, each once, until one doesn't fail.</summary>
public sealed class WeightedRandomSelector(string name) : Composite(name)
{
    /// <summary>
    /// Children not yet drawn in this run; m_totalWeight is the sum of their weights.
    /// </summary>
    private readonly List<Behaviour> m_leftChildren = [];
    private float m_totalWeight;
    private Behaviour? m_child;

    protected override void OnInitialize()
    {
        m_totalWeight = 0;
        m_leftChildren.Clear();
        foreach (var child in m_children)
        {
            if (!child.Enabled)
                continue;
            m_totalWeight += child.Weight;
            m_leftChildren.Add(child);
        }

        ChooseNext();
    }

    protected override Status Update()
    {
        while (m_child != null)
        {
            var result = m_child.Tick();
            if (result != Status.Failure)
                return result;
            ChooseNext();
        }

        return Status.Failure;
    }

    private void ChooseNext()
    {
        m_child = null;
        if (m_leftChildren.Count == 0)
            return;
        // With weights 1, 2 and 1 and 2.5 drawn, the sums are 1 and then 3, so the second child is
        // taken.
        float drawn = LookRandom.Range(0, m_totalWeight), sum = 0;
        // What rounding leaves over goes to the last one.
        int index = 0;
        for (; index < m_leftChildren.Count - 1; index++)
        {
            sum += m_leftChildren[index].Weight;
            if (sum >= drawn)
                break;
        }

        m_child = m_leftChildren[index];
        // Taken out together with its weight, so that the next draw covers only the rest.
        m_leftChildren.RemoveAt(index);
        m_totalWeight -= m_child.Weight;
    }
}
