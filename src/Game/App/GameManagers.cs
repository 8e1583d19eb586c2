using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>The managers that every scene relies on; only the first scene of a run makes them.</summary>
public static class GameManagers
{
    public static void Spawn()
    {
        if (SingletonSpawner.SpawnDone)
            return;
        new SceneObject("Spawner").Add(new SingletonSpawner
        {
            m_commonSingletons =
            [
                new Template("Localizer", made => made.Add<Localizer>()),
                new Template("AudioManager", made => made.Add<AudioManager>()),
                new Template("GameManager", made => made.Add<GameManager>()),
                new Template("ExceptionsLog", made => made.Add<ExceptionsLog>()),
                PopupManager.Template,
            ],
        });
    }
}
