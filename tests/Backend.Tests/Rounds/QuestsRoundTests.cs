using System.Numerics;
using Plumora.Game.Economy;
using Plumora.Game.Player;
using Plumora.Game.Quests;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Rounds;

public sealed class QuestsRoundTests : IDisposable
{
    private readonly Round m_round = new("Campaign");

    private static QuestManager Quests => QuestManager.Instance!;

    public void Dispose() => m_round.Dispose();

    [Fact]
    public void A_season_tells_of_each_quest()
    {
        m_round.Give(ItemTypes.HardCoin, 5000);
        m_round.Press<SeasonButton>();
        bool isLost = false;
        m_round.GoOn(() =>
        {
            if (Quests.GetActiveCompleteLevelsQuest() is SingleLifeLevelsQuest { Objective.progress: > 0 } && !isLost)
                m_round.LosesNext = isLost = true;
            Touch();
            return Quests.IsMainCampaignCompleted && Quests.IsChallengeCampaignWaiting;
        });
        m_round.AssertTold("""
            ui_action ui_element=seasonal_event action=click action_sub1=open_seasonal_or_season origin_element=from_island_menus
            """);
    }

    /// <summary>What is no button: the chest of a finished quest, and the places where one can dig.</summary>
    private void Touch()
    {
        var scenes = m_round.Device.World.Scenes;
        if (!m_round.IsFree || m_round.Front != null || scenes.FindComponent<QuestIslandUI>() is not { } scene)
            return;
        if (scene.ChestIsTappable)
            m_round.Device.Tap(scenes.FindComponent<QuestSceneController>()!.ChestInstance!.Transform.Position + new Vector3(0, 0.5f, 0));
        else if (scenes.FindComponent<DigQuestSceneController>() is { ActionInProgress: false, ShovelCount: > 0 } && scenes.FindComponent<QuestDigGrid>() is { } grid)
            m_round.Device.Tap(grid.GetTilePosition(grid.BuildListOfUndugTiles()[0]));
    }
}
