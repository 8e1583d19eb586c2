using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed partial class DigQuestSceneController
{
    public const string SceneName = "QuestDig";

    private const int OrderOnWater = 1900;

    public Vector3 m_hatchlingIdlePosition = new(-1.35f, 0.1f, 3.45f);
    public Vector3 m_hatchlingGoalPosition = new(-1f, 0.1f, 3.2f);
    public Template m_treasureFoundParticleEffect = ParticleEffect.Template("dig_found");

    /// <summary>Nothing else stands there.</summary>
    private readonly Vector3[] m_bank = [.. from x in Enumerable.Range(-2, 5) from z in Enumerable.Range(-3, 6) select new Vector3(x * 1.2f, 0, z * 1.8f)];

    public static void Build()
    {
        GameManagers.Spawn();
        if (LaunchOptions.Get("--scene") == SceneName)
            QuestExhibit.Begin(QuestType.Digger);
        QuestScenery.AddMainCamera(new Vector3(0, 0, 0.9f), 10.4f);
        var bank = new SceneObject("Bank");
        bank.Transform.LocalPosition = new Vector3(0, 0, 0.1f);
        bank.Transform.LocalAngles = new Vector3(QuestScenery.LookDown, 0, 0);
        bank.Transform.SetScale(0.93f);
        bank.Add(new DrawLayer { Layer = "Ground", Order = OrderOnWater });
        bank.Add(new Picture { Sprite = Pictures.Get("dig/bank") });

        var grid = QuestDigGrid.Template.Make();
        grid.Transform.LocalPosition = new Vector3(0, 0, -1.15f);
        var chest = new SceneObject("Chest");
        chest.Transform.LocalPosition = new Vector3(0.75f, 0, 3.35f);
        chest.Add(new DigQuestSceneController
        {
            m_ui = QuestIslandUI.Template.Make().Get<QuestIslandUI>()!,
            m_chestParent = chest,
            m_eventHatchling = EventIslandHatchling.Template.Make().Get<EventIslandHatchling>()!,
        });
        AudioWrapper.Instance.PlayMusic("mus_island_ch4");
        AudioWrapper.Instance.PlayAmbience("amb_island_ch4");
    }
}
