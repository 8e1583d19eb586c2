using Plumora.Game.App;
using Plumora.Game.Island;
using srv;

namespace Plumora.Game.Quests;

/// <summary>What the island says when a quest outside any campaign begins.</summary>
public sealed class QuestNoticeTests : IDisposable
{
    private readonly GameStage m_stage = new();

    public void Dispose() => m_stage.Dispose();

    [Theory]
    [InlineData("", -1, 3600, false, true)]
    [InlineData("", -1, 60, false, false)]
    [InlineData("", -1, 3600, true, false)]
    [InlineData("", 0, 3600, false, false)]
    [InlineData("campaign", -1, 3600, false, false)]
    public void A_quest_is_announced_once_unless_it_is_known_or_nearly_over(string group, int initialIndex, int seconds, bool isKnown, bool isAnnounced)
    {
        m_stage.GoHome(20);
        m_stage.SettleAtHome();
        if (isKnown)
            m_stage.Progress.LastStartedQuest = "q";
        long now = new DateTimeOffset(m_stage.Progress.ServerUtcNow).ToUnixTimeMilliseconds();
        var status = new PlayerStatusResponse
        {
            quests =
            [
                new QuestData
                {
                    id = "q", typeId = (int)QuestType.Levels, groupId = group, initialIndex = initialIndex, startTime = now - 1000, endTime = now + seconds * 1000,
                    objectives = [new QuestObjectiveData { type = QuestObjectiveType.ExternalLevels, levelNames = ["c_Quest1", "c_Quest2"] }],
                },
            ],
        };
        m_stage.Answer(status);
        m_stage.World.StepSeconds(1);
        Assert.Equal(isAnnounced, m_stage.Popups.IsPopupOpen<PopupQuestStatus>());
        m_stage.Popups.CloseAllPopups();
        m_stage.World.StepSeconds(1);
        m_stage.Answer(status);
        m_stage.World.StepSeconds(1);
        Assert.False(m_stage.Popups.IsPopupOpen<PopupQuestStatus>());
        var step = m_stage.Popups.StartRoutine(m_stage.Popups.PopupScheduler.QuestIntroBreak());
        m_stage.World.StepSeconds(1);
        Assert.Equal((false, initialIndex == 0), (step.IsRunning, step.Current));
        Assert.Equal(GameManager.Instance!.m_rooms[GameManager.Instance.RoomIndex].sceneName, m_stage.World.Scenes.Active.Name);
    }
}
