namespace Plumora.Engine;

/// <summary>A function that builds an object with its components and authored values, under a name.</summary>
public sealed class Template(string name, Action<SceneObject> build, bool isRect = false, bool isActive = true)
{
    public string Name { get; } = name;

    /// <summary>An object with just this component, named after it.</summary>
    public static Template Of<T>() where T : Component, new() => new(typeof(T).Name, static made => made.Add<T>());

    /// <summary>
    /// Builds a copy. An active copy runs its created hooks inside this call, children first, once it stands whole;
    /// its maker can still set fields before the first run.
    /// </summary>
    public SceneObject Copy(SceneObject? parent = null) => Build(Name + "(Clone)", parent);

    /// <summary>A copy that carries the template's own name.</summary>
    public SceneObject Make(SceneObject? parent = null) => Build(Name, parent);

    public T Copy<T>(SceneObject? parent = null) where T : class =>
        Copy(parent).GetBelow<T>(includeHidden: true)
        ?? throw new InvalidOperationException($"Template {Name} carries no {typeof(T).Name}.");

    private SceneObject Build(string copyName, SceneObject? parent)
    {
        var copy = new SceneObject(copyName, parent, isRect);
        copy.BeginBuild();
        if (!isActive)
            copy.ActiveSelf = false;
        build(copy);
        copy.EndBuild();
        return copy;
    }
}
