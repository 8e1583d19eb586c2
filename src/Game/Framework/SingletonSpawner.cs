using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>
/// Creates the managers that live for the whole run, in their order. Another spawner in the same run finds them there and
/// removes itself.
/// </summary>
public sealed class SingletonSpawner : Component
{
    public readonly List<SceneObject> m_spawnObjects = [];

    public List<Template> m_commonSingletons { get; init; } = [];
    public List<PlatformSingleton> m_platformSingletons { get; init; } = [];
    public SceneObject? generalSingletonsRoot { get; private set; }

    public static bool SpawnDone => World.Current.Slot<Run>().IsDone;

    protected override void OnCreate() => Spawn();

    public void Spawn()
    {
        if (SpawnDone)
        {
            Object.Remove();
            return;
        }

        generalSingletonsRoot = new SceneObject("General singleton root");
        World.Scenes.KeepAlive(generalSingletonsRoot);
        foreach (var template in m_commonSingletons)
        {
            if (Make(template) is { } made && made.Get<SingletonAttachToRoot>() == null)
                made.SetParent(generalSingletonsRoot);
        }

        SpawnPlatformSingletons();
        World.Slot<Run>().IsDone = true;
    }

    public void SpawnPlatformSingletons()
    {
        foreach (var entry in m_platformSingletons)
        {
            if (entry.platforms.Contains(DeviceInfo.ActiveDeviceFamily))
                Make(entry.singleton);
        }
    }

    /// <summary>Removes what this spawner made, so that the next one makes it anew.</summary>
    public void DestroyAll()
    {
        foreach (var made in m_spawnObjects)
            made.RemoveNow();
        m_spawnObjects.Clear();
        World.Slot<Run>().IsDone = false;
    }

    private SceneObject? Make(Template template)
    {
        if (World.Scenes.Find(template.Name) != null)
        {
            Log.Error("Singleton already instantiated: " + template.Name);
            return null;
        }

        var made = template.Make();
        made.SetActive(true);
        m_spawnObjects.Add(made);
        return made;
    }

    /// <summary>A manager that only some devices have.</summary>
    public sealed record PlatformSingleton(List<DeviceInfo.DeviceFamily> platforms, Template singleton);

    private sealed class Run
    {
        public bool IsDone;
    }
}

/// <summary>Marks a manager that stands at the top instead of below the others' root.</summary>
public sealed class SingletonAttachToRoot : Component;
