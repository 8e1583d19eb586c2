namespace Plumora.Engine;

/// <summary>Looking things up on an object, below it and above it.</summary>
public sealed partial class SceneObject
{
    /// <summary>The first component of a class or interface on this object, or none.</summary>
    public T? Get<T>() where T : class
    {
        for (int i = 0; i < m_components.Count; i++)
        {
            if (m_components[i] is T found)
                return found;
        }

        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first of a class here or below, depth first; hidden objects only when asked for.</summary>
    public T? GetBelow<T>(bool includeHidden = false) where T : class
    {
        if (!includeHidden && !m_activeInScene)
            return null;
        var found = Get<T>();
        for (int i = 0; found == null && i < m_children.Count; i++)
            found = m_children[i].GetBelow<T>(includeHidden);
        return found;
    }

    public List<T> GetAllBelow<T>(bool includeHidden = false) where T : class
    {
        var found = new List<T>();
        CollectBelow(found, includeHidden);
        return found;
    }

    private void CollectBelow<T>(List<T> into, bool includeHidden) where T : class
    {
        if (!includeHidden && !m_activeInScene)
            return;
        for (int i = 0; i < m_components.Count; i++)
        {
            if (m_components[i] is T found)
                into.Add(found);
        }

        for (int i = 0; i < m_children.Count; i++)
            m_children[i].CollectBelow(into, includeHidden);
    }

    /// <summary>The nearest of a class on this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at != null; at = at.Parent)
        {
            if (at.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>A child by name, or a descendant by a path such as "Panel/Title"; hidden ones count.</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan(range);
            SceneObject? next = null;
            foreach (var child in at.m_children)
            {
                if (name.SequenceEqual(child.Name))
                {
                    next = child;
                    break;
                }
            }

            if (next == null)
                return null;
            at = next;
        }

        return at;
    }

    /// <summary>The first descendant of this name at any depth, hidden ones included.</summary>
    public SceneObject? FindDeep(string name)
    {
        foreach (var child in m_children)
        {
            if (child.Name == name)
                return child;
            if (child.FindDeep(name) is { } found)
                return found;
        }

        return null;
    }
}
