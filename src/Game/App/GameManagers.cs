using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>The managers that every scene relies on, and the scenes themselves; only the first scene of a run makes them.</summary>
public static class GameManagers
{
    /// <summary>
    /// Has other threads learn how records are read, and find all popups. <see cref="Spawn"/> needs that soon and would do one after the other.
    /// </summary>
    public static void PrepareApart()
    {
        Task.Run(static () => Records.WriteList<Inventory.OperationBase>([]));
        Task.Run(static () => Records.WriteList<InventoryItemBase>([]));
        Task.Run(static () => JsonSerializer.Deserialize<GameConfig.ConfigData>(BuiltInConfig.Current.Read("gameConfig"), Records.Plain));
        Task.Run(static () => PopupManager.Template);
    }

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
