using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>The managers that every scene relies on, and the scenes themselves; only the first scene of a run makes them.</summary>
public static class GameManagers
{
    public static void Spawn()
    {
        if (SingletonSpawner.SpawnDone)
            return;
        foreach (var (name, build) in Features.Of<IHasScenes>().SelectMany(feature => feature.Scenes))
            World.Current.Scenes.Register(name, build);
        new SceneObject("Spawner").Add(new SingletonSpawner
        {
            m_commonSingletons = [.. Features.Of<IHasManagers>().SelectMany(feature => feature.Managers)],
        });
    }
}
