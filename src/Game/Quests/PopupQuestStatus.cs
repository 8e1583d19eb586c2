using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>Tells that a quest comes, has begun or is over.</summary>
public sealed partial class PopupQuestStatus : PopupBase
{
    private const int NoNumber = -1;
    private const float DelayOfTrack = 0.1f;

    private IQuestTrack? m_questTrack;
    private Model m_model = new();

    public enum Mode
    {
        QuestComingSoon = 0,
        QuestStarted = 1,
        QuestExpired = 2,
    }

    /// <summary>The callback runs once the popup has closed because the player accepted.</summary>
    public void Open(Mode mode, CompleteLevelsQuest? quest, Action? onQuestStarted)
    {
        var (title, explanation, count) = Describe(mode, quest);
        m_model = new Model
        {
            eventIsOver = mode == Mode.QuestExpired,
            title = title,
            textPrompt = explanation,
            objectiveCount = count,
            buttonPrompt = mode switch { Mode.QuestStarted => "TID_PLAY_NOW", _ => "TID_BUTTON_OK" },
            showQuestTimer = mode != Mode.QuestExpired,
            onAccepted = onQuestStarted,
            quest = quest,
        };
        Open();
    }

    /// <summary>With the player's first quest, or one that is made up.</summary>
    public override void DebugOpen()
    {
        var quests = QuestManager.Instance!;
        if (quests.DebugGetFirstQuest() is not CompleteLevelsQuest)
        {
            quests.MockQuestDurationSeconds = 3600;
            quests.BuildMockSingleLifeQuest();
        }

        var quest = (CompleteLevelsQuest)quests.DebugGetFirstQuest()!;
        quests.SetQuestState(quest, QuestState.Active, forceNotify: false);
        Open(Mode.QuestStarted, quest, null);
    }

    /// <summary>A quest that one begins with is begun.</summary>
    public override void OnBackButtonPress()
    {
        if (m_model.quest is not { IsInitialQuest: true })
            base.OnBackButtonPress();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        var quest = m_model.quest;
        m_buttonClose.SetActive(quest is not { IsInitialQuest: true });
        m_questTimer.Object.SetActive(false);
        m_titleController.Refresh();
        ShowChest(quest);
        m_eventOverLayout.SetActive(m_model.eventIsOver);
        m_singleLifeQuestLayout.SetActive(!m_model.eventIsOver);
        if (!m_model.eventIsOver && quest != null)
        {
            m_questTrack = m_questTrackSpawner.Setup(quest, QuestTrackEvent.Demo, isFirstSibling: false, m_questTrackSpawner.Object.SiblingIndex);
            Object.Delay(DelayOfTrack, () => m_questTrack?.Play());
        }

        if (m_model.showQuestTimer)
            m_questTimer.OnNewQuestStarted();
        m_titleText.SetText(m_model.title);
        m_okayText.SetText(m_model.buttonPrompt);
        UpdateExplanationText();
    }

    protected override void OnLocalizationReloaded(LocalizationReloaded reloaded)
    {
        if (IsOpened)
            UpdateExplanationText();
    }

    protected override void OnEnterClosed()
    {
        base.OnEnterClosed();
        m_questTrackSpawner.Cleanup();
        m_questTrack = null;
    }

    private static (string Title, string Explanation, int Count) Describe(Mode mode, CompleteLevelsQuest? quest) => (mode, quest) switch
    {
        (Mode.QuestExpired, _) => ("TID_EVENT_OVER_HEADING", "TID_EVENT_OVER_EXPLANATION", NoNumber),
        (Mode.QuestStarted, DiggerQuest dig) => ("TID_DIG_QUEST_TITLE", "TID_DIG_QUEST_EXPLANATION", dig.DiggerObjective.MaxKeysCount()),
        (Mode.QuestStarted, SingleLifeLevelsQuest) => ("TID_SINGLE_LIFE_QUEST_TITLE", "TID_SINGLE_LIFE_QUEST_EXPLANATION", quest.Objective.count),
        (Mode.QuestStarted, { } trail) => ("TID_COMPLETE_LEVELS_QUEST_TITLE", "TID_COMPLETE_LEVELS_QUEST_EXPLANATION", trail.Objective.count),
        _ => ("TID_COMING_SOON", "TID_QUEST_COMING_SOON", NoNumber),
    };

    private void OnAcceptPressed() => Leave(m_model.onAccepted);

    private void UpdateExplanationText()
    {
        string text = Localizer.Localize(m_model.textPrompt);
        m_textExplanation.Text = m_model.objectiveCount == NoNumber ? text : StringUtils.Format(text, m_model.objectiveCount);
    }

    /// <summary>That of the season's room, else that of the kind of quest.</summary>
    private void ShowChest(CompleteLevelsQuest? quest)
    {
        string room = GameManager.Instance?.CurrentSeasonRoomId ?? "";
        var chosen = quest == null ? null
            : room.Length == 0 ? m_questTypeChestViews.Find(view => view.questType == quest.questType)?.chestView
            : m_seasonTypeChestViews.Find(view => view.seasonRoomId == room)?.chestView;
        foreach (var view in m_questTypeChestViews.Select(static view => view.chestView).Concat(m_seasonTypeChestViews.Select(static view => view.chestView)).Append(m_defaultChestView))
            view.SetActive(view == (chosen ?? m_defaultChestView));
    }

    public sealed class Model
    {
        public bool eventIsOver;
        public string title = "";
        public string buttonPrompt = "";
        public string textPrompt = "";
        public int objectiveCount;
        public Action? onAccepted;
        public bool showQuestTimer;
        public CompleteLevelsQuest? quest;
    }

    public sealed record QuestType2ChestView(QuestType questType, SceneObject chestView);

    public sealed record SeasonRoom2ChestView(string seasonRoomId, SceneObject chestView);
}
