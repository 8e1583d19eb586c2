using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using Plumora.Game.Quests;
using srv;

namespace Plumora.Game.App;

/// <summary>The managers that every scene relies on, and the scenes themselves; only the first scene of a run makes them.</summary>
public static class GameManagers
{
    /// <summary>What the managers read of the player and of the configuration as soon as they are made.</summary>
    private static readonly Type[] s_belongings = [typeof(List<Inventory.OperationBase>), typeof(List<InventoryItemBase>), typeof(List<QuestBase>)];

    private static readonly Type[] s_configuration =
        [typeof(GameConfig.ConfigData), typeof(List<MiniEventInfo>), typeof(OfferConfig.OfferData[]), typeof(HatchlingCatalogue), typeof(CampaignData)];

    /// <summary>They are on the title, or wait with the popups for something to be won.</summary>
    private static readonly string[] s_firstFigures = ["chest", "golden_egg", "piggybank", "bird", "beast", "egg"];

    /// <summary>
    /// Has other threads learn how records are read, and find all popups. <see cref="Spawn"/> needs that soon and would do one after the other.
    /// </summary>
    public static void PrepareApart()
    {
        Task.Run(static () => PopupManager.Template);
        Task.Run(LearnRecords);
    }

    public static void Spawn()
    {
        if (SingletonSpawner.SpawnDone)
            return;
        Array.ForEach(s_firstFigures, FigureLibrary.Prepare);
        foreach (var (name, build) in Features.Of<IHasScenes>().SelectMany(feature => feature.Scenes))
            World.Current.Scenes.Register(name, build);
        new SceneObject("Spawner").Add(new SingletonSpawner
        {
            m_commonSingletons = [.. Features.Of<IHasManagers>().SelectMany(feature => feature.Managers)],
        });
    }

    private static void LearnRecords()
    {
        foreach (var (types, form) in new[] { (s_belongings, Records.Hinted), (s_configuration, Records.Plain) })
        {
            foreach (var type in types)
                Task.Run(() => form.GetTypeInfo(type));
        }
    }
}
