namespace Plumora.Engine;

/// <summary>Content that came later than the program: named objects of any kind, or a whole scene.</summary>
public sealed class AssetBundle(string name, IReadOnlyDictionary<string, object> contents, bool isSceneBundle = false)
{
    public string Name { get; } = name;
    public bool IsSceneBundle { get; } = isSceneBundle;

    public T? Load<T>(string assetName) where T : class => contents.GetValueOrDefault(assetName) as T;

    public IEnumerable<T> LoadAll<T>() where T : class => contents.Values.OfType<T>();
}
