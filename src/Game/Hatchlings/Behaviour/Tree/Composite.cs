/*
 * Keeps the children of a node and gives its subclasses a common way to walk through them in order
 * and to abort those still running.
 */
namespace GameBT;

public abstract class Composite(string name) : Behaviour(name)
{
    protected readonly List<Behaviour> m_children = [];

    public IReadOnlyList<Behaviour> Children => m_children;

    public void AddChild(Behaviour child)
    {
        // Copies the tree as it is now, so this node's own must be set before.
        child.Tree = Tree;
        m_children.Add(child);
    }

    protected internal override void OnTerminate(Status status)
    {
        if (status == Status.Aborted)
            AbortRunning();
    }

    protected void AbortRunning()
    {
        foreach (var child in m_children)
        {
            if (child.IsRunning)
                child.Abort();
        }
    }

    /// <summary>Ticks the enabled children one after the other for as long as each of them ends like this.</summary>
    protected Status Walk(ref int index, Status expected)
    {
        // The caller keeps the index, so a running child is resumed on the next tick.
        for (; index < m_children.Count; index++)
        {
            if (!m_children[index].Enabled)
                continue;
            var result = m_children[index].Tick();
            if (result != expected)
                return result;
        }

        // Also reached with no enabled child: a Sequence then succeeds, a Selector fails.
        return expected;
    }
}
