namespace Plumora.Engine;

/// <summary>A named object of the scene tree. The first child is drawn behind, the last in front.</summary>
public sealed partial class SceneObject : IHasRect
{
    private readonly List<SceneObject> m_children = [];
    private readonly List<Component> m_components = [];
    private bool m_activeSelf = true;
    private bool m_isBuilding;
    private bool m_activeInScene;

    public SceneObject(string name, SceneObject? parent = null, bool isRect = false)
    {
        World = World.Current;
        Name = name;
        Transform = isRect ? new UIRect(this) : new Transform(this);
        Parent = parent;
        Scene = parent?.Scene ?? World.Scenes.Active;
        if (parent != null)
        {
            parent.m_children.Add(this);
            Layer = parent.Layer;
        }
        else
        {
            Scene.Add(this);
        }

        m_activeInScene = parent?.m_activeInScene ?? true;
        m_hooksRan = m_activeInScene;
    }

    public World World { get; }
    public string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>Chosen by cameras, rays and contacts.</summary>
    public int Layer { get; set; }

    public Transform Transform { get; }

    /// <summary>The interface rectangle; only for objects of the interface.</summary>
    public UIRect Rect => (UIRect)Transform;

    public SceneObject? Parent { get; private set; }
    public Scene Scene { get; internal set; }
    public IReadOnlyList<SceneObject> Children => m_children;
    public IReadOnlyList<Component> Components => m_components;

    /// <summary>False once the object is gone; its data stays readable.</summary>
    public bool IsAlive { get; private set; } = true;

    /// <summary>Marked to go at the end of this frame, or gone.</summary>
    public bool IsRemoving { get; private set; }

    /// <summary>Raised once, when the object goes.</summary>
    public event Action? Removed;

    public bool ActiveSelf
    {
        get => m_activeSelf;
        set
        {
            if (m_activeSelf == value)
                return;
            m_activeSelf = value;
            RefreshActive();
        }
    }

    /// <summary>Active itself and below active ancestors only.</summary>
    public bool IsActive => m_activeInScene;

    public void SetActive(bool active) => ActiveSelf = active;

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Adds a component that the caller made; its created hook runs here when the object is active.</summary>
    public T Add<T>(T component) where T : Component
    {
        component.Object = this;
        m_components.Add(component);
        if (m_activeInScene && m_hooksRan)
        {
            CreateComponent(component);
            RefreshComponent(component);
        }

        return component;
    }

    /// <summary>Removes at the end of the frame; the object leaves its parent at once. Twice is harmless.</summary>
    public void Remove()
    {
        if (IsRemoving || !IsAlive)
            return;
        MarkRemoving();
        Detach();
        World.Objects.RemoveLater(this);
    }

    /// <summary>Removes at once, children first.</summary>
    public void RemoveNow()
    {
        if (!IsAlive)
            return;
        MarkRemoving();
        Detach();
        Destroy();
    }

    /// <summary>A new parent (or none), with the place in the world kept, or the local values.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPlace = true)
    {
        if (parent == Parent || !IsAlive || IsRemoving)
            return;
        for (var above = parent; above != null; above = above.Parent)
        {
            if (above == this)
                throw new ArgumentException($"{Name} can't become a child of its own descendant {parent!.Name}.");
        }

        var place = Transform.WorldPlace;
        Detach();
        Parent = parent;
        if (parent != null)
            parent.m_children.Add(this);
        else
            (Scene.IsLoaded ? Scene : World.Scenes.Active).Add(this);
        SetScene(parent?.Scene ?? Scene);
        Transform.InvalidateAll();
        if (keepWorldPlace)
            Transform.WorldPlace = place;
        RefreshActive();
    }

    /// <summary>0 is drawn behind all siblings.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            if (IsRemoving)
                return;
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
        }
    }

    /// <summary>Drawn in front of its siblings.</summary>
    public void MakeLast() => SiblingIndex = int.MaxValue;

    public override string ToString() => Name;

    internal List<SceneObject> ChildList => m_children;
    internal List<Component> ComponentList => m_components;

    private List<SceneObject> Siblings => Parent != null ? Parent.m_children : Scene.m_roots;

    private void Detach()
    {
        Siblings.Remove(this);
        Parent = null;
    }

    internal void SetScene(Scene scene)
    {
        Scene = scene;
        foreach (var child in m_children)
            child.SetScene(scene);
    }

    private void MarkRemoving()
    {
        IsRemoving = true;
        foreach (var child in m_children)
            child.MarkRemoving();
    }

    internal void Destroy()
    {
        if (!IsAlive)
            return;
        while (m_children.Count > 0)
        {
            var child = m_children[^1];
            m_children.RemoveAt(m_children.Count - 1);
            child.Destroy();
        }

        m_activeInScene = false;
        for (int i = 0; i < m_components.Count; i++)
            EndComponent(m_components[i]);
        IsAlive = false;
        World.Tweens.Cancel(this, finish: false);
        Removed?.Invoke();
        Removed = null;
    }
}
