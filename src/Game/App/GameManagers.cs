using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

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
                new Template("Hatch", made => made.Add<Hatch>()),
                new Template("GameManager", made => made.Add<GameManager>()),
                .. PlayerState.Singletons,
                new Template("ExceptionsLog", made => made.Add<ExceptionsLog>()),
                PopupManager.Template,
            ],
        });
    }
}
