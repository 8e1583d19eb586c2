namespace Plumora.Engine;

public sealed class Scene(string name)
{
    internal readonly List<SceneObject> m_roots = [];

    public string Name { get; } = name;
    public bool IsLoaded { get; internal set; } = true;
    public IReadOnlyList<SceneObject> Roots => m_roots;

    internal void Add(SceneObject root)
    {
        m_roots.Add(root);
        root.Scene = this;
    }
}

/// <summary>A load that takes place before the next frame; routines can wait for it.</summary>
public sealed class SceneLoad(string name) : IWait
{
    public string SceneName { get; } = name;
    public bool IsDone { get; internal set; }
    public bool KeepWaiting => !IsDone;
}
