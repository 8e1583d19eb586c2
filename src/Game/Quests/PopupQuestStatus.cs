/*
 * Shows one quest's status in one of three modes: coming soon, started or expired. Open stores
 * mode, quest and callback before it calls the base Open, since UpdateView reads those fields to
 * choose texts, chest and layout. UpdateView also spawns a demo track of the quest, which
 * OnEnterClosed cleans up. An initial quest can't be dismissed: the close button is hidden and the
 * back button does nothing.
 */
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>Tells that a quest comes, has begun or is over.</summary>
public sealed partial class PopupQuestStatus : PopupBase
{
    private const float DelayOfTrack = 0.1f;

    private IQuestTrack? m_questTrack;
    private Mode m_mode;
    private CompleteLevelsQuest? m_quest;
    private Action? m_onAccepted;

    public enum Mode
    {
        QuestComingSoon = 0,
        QuestStarted = 1,
        QuestExpired = 2,
    }

    /// <summary>The callback runs once the popup has closed because the player accepted.</summary>
    public void Open(Mode mode, CompleteLevelsQuest? quest, Action? onQuestStarted)
    {
        (m_mode, m_quest, m_onAccepted) = (mode, quest, onQuestStarted);
        Open();
    }

    /// <summary>With the player's first quest, or one that is made up.</summary>
    public override void DebugOpen()
    {
        var quests = QuestManager.Instance!;
        if (quests.DebugGetFirstQuest() is not CompleteLevelsQuest)
        {
            // The builder clears the player's quests before it adds its own, so the mock comes
            // first and the cast below finds it. The duration must be set beforehand, as the
            // builder doesn't take it as an argument.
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
        // Without a quest this test passes too, so such a popup can be closed.
        if (m_quest is not { IsInitialQuest: true })
            base.OnBackButtonPress();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        bool isOver = m_mode == Mode.QuestExpired;
        m_buttonClose.SetActive(m_quest is not { IsInitialQuest: true });
        m_questTimer.Object.SetActive(false);
        m_titleController.Refresh();
        ShowChest(m_quest);
        m_eventOverLayout.SetActive(isOver);
        m_singleLifeQuestLayout.SetActive(!isOver);
        if (!isOver && m_quest != null)
        {
            m_questTrack = m_questTrackSpawner.Setup(m_quest, QuestTrackEvent.Demo, isFirstSibling: false, m_questTrackSpawner.Object.SiblingIndex);
            // The popup may close within the delay; OnEnterClosed then sets the track to null, and
            // the null check makes the late call do nothing.
            Object.Delay(DelayOfTrack, () => m_questTrack?.Play());
        }

        if (!isOver)
            m_questTimer.OnNewQuestStarted();
        // A started mode without a quest falls through to the coming-soon texts, since only a
        // quest can supply its name and rule.
        var (title, explanation) = (m_mode, m_quest) switch
        {
            (Mode.QuestExpired, _) => ("TID_EVENT_OVER_HEADING", "TID_EVENT_OVER_EXPLANATION"),
            (Mode.QuestStarted, { } begun) => (begun.NameTextId, begun.RuleTextId),
            _ => ("TID_COMING_SOON", "TID_QUEST_COMING_SOON"),
        };
        m_titleText.SetText(title);
        m_textExplanation.SetText(explanation, m_quest?.Goal ?? 0);
        m_okayText.SetText(m_mode == Mode.QuestStarted ? "TID_PLAY_NOW" : "TID_BUTTON_OK");
    }

    protected override void OnEnterClosed()
    {
        base.OnEnterClosed();
        m_questTrackSpawner.Cleanup();
        m_questTrack = null;
    }

    private void OnAcceptPressed() => Leave(m_onAccepted);

    /// <summary>That of the season's room, else that of the kind of quest.</summary>
    private void ShowChest(CompleteLevelsQuest? quest)
    {
        string room = GameManager.Instance?.CurrentSeasonRoomId ?? "";
        // Once a season room is set, only the season list is searched: a room missing from it
        // leads to the default chest, not to the one for the quest's type. No quest leads to the
        // default too.
        var chosen = quest == null ? null
            : room.Length == 0 ? m_questTypeChestViews.Find(view => view.questType == quest.questType)?.chestView
            : m_seasonTypeChestViews.Find(view => view.seasonRoomId == room)?.chestView;
        foreach (var view in m_questTypeChestViews.Select(static view => view.chestView).Concat(m_seasonTypeChestViews.Select(static view => view.chestView)).Append(m_defaultChestView))
            view.SetActive(view == (chosen ?? m_defaultChestView));
    }

    public sealed record QuestType2ChestView(QuestType questType, SceneObject chestView);

    public sealed record SeasonRoom2ChestView(string seasonRoomId, SceneObject chestView);
}
