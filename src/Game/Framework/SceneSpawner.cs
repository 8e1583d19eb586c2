using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Creates a scene's objects from the paths of their templates.</summary>
public sealed class SceneSpawner : Component
{
    public string[]? m_singletons { get; init; }

    /// <summary>Finds a template by its path without ending.</summary>
    public required Func<string, Template?> Find { get; init; }

    protected override void OnCreate() => SpawnSingletons(m_singletons);

    public void SpawnSingletons(string[]? paths)
    {
        foreach (string path in paths ?? [])
        {
            if (Find(Path.ChangeExtension(path, null)) is { } template)
                template.Make();
            else
                Log.Error("Failed to load " + path);
        }
    }
}
