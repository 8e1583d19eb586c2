using Plumora.Engine;

namespace GameBT;

/// <summary>What somebody does, as a tree of nodes that is ticked once a frame.</summary>
public sealed class BehaviourTree
{
    private readonly List<string> m_tickDebug = [];

    public Behaviour Root { get; set; } = null!;

    public Blackboard Blackboard { get; } = new();

    /// <summary>Whoever acts; the leaves reach its components through it.</summary>
    public SceneObject m_agent = null!;

    public Status Tick()
    {
        m_tickDebug.Clear();
        return Root.Tick();
    }

    public Behaviour? FindByName(string name) => FindByName(name, Root);

    /// <summary>The first node of this name, a parent before its children.</summary>
    public Behaviour? FindByName(string name, Behaviour parent)
    {
        if (parent.Name == name)
            return parent;
        if (parent is not Composite composite)
            return null;
        foreach (var child in composite.Children)
        {
            if (FindByName(name, child) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>A line about this tick; answers its number.</summary>
    public int AddDebug(string message)
    {
        m_tickDebug.Add(message);
        return m_tickDebug.Count - 1;
    }

    public void UpdateDebug(int index, string message) => m_tickDebug[index] = message;

    public string LastDebug => m_tickDebug.Count > 0 ? m_tickDebug[^1] : "";
}
