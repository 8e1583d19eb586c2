using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>Each tab explains itself when it is seen for the first time: what is spoken of stands in the light.</summary>
public sealed partial class PopupSocialBingo
{
    private const string KeyTeamLog = "HAS_SEEN_TEAM_LOG_TAB_ONBOARDING", KeyMilestones = "HAS_SEEN_MILESTONES_TAB_ONBOARDING", KeyLeaderboards = "HAS_SEEN_LEADERBOARD_TAB_ONBOARDING";

    private LessonStep[] m_lesson = [];

    /// <summary>From 1.</summary>
    private int m_onboardingStep = 1;

    private InputHold? m_touches;

    public static bool HasSeenTeamLogTabOnboarding
    {
        get => HasSeen(KeyTeamLog);
        set => SetSeen(KeyTeamLog, value);
    }

    public static bool HasSeenMilestonesTabOnboarding
    {
        get => HasSeen(KeyMilestones);
        set => SetSeen(KeyMilestones, value);
    }

    public static bool HasSeenLeaderboardTabOnboarding
    {
        get => HasSeen(KeyLeaderboards);
        set => SetSeen(KeyLeaderboards, value);
    }

    private static PopupIslandTutorial? Speaker => PopupManager.Instance!.GetPopup<PopupIslandTutorial>();

    /// <summary>From its first sentence on. Until the last one a tap only leads on: what stands in the light can't be used yet.</summary>
    public void OnClickInfo()
    {
        if (m_lesson.Length > 0 || Speaker is not { } speaker)
            return;
        m_lesson = MakeLesson();
        m_onboardingStep = 1;
        m_touches = new InputHold();
        m_ftueOverlay.SetActive(true);
        speaker.SetCharacterSide(PopupIslandTutorial.Layout.Top);
        speaker.SetCharacterSprite(Pictures.Get("lessons/speaker_vexel"));
        speaker.IsCloseOnTap = false;
        speaker.Open(Localizer.Localize(m_lesson[0].TextId), OnTutorialTapped, null, blockClicks: false, showTapToContinue: true, invisibleOverlay: false);
        speaker.AlwaysOnTop();
        ShowStep(speaker);
    }

    public void OnTutorialTapped()
    {
        if (m_lesson.Length == 0 || Speaker is not { } speaker)
            return;
        Array.ForEach(m_lesson[m_onboardingStep - 1].Raised, ResetCanvas);
        if (m_onboardingStep++ >= m_lesson.Length)
        {
            EndLesson();
            return;
        }

        speaker.SetText(Localizer.Localize(m_lesson[m_onboardingStep - 1].TextId), showTapToContinue: true);
        ShowStep(speaker);
    }

    private void DisplayFTUE()
    {
        if (!IsOpened)
            return;
        string key = ActiveTab switch
        {
            Tab.TeamLog => KeyTeamLog,
            Tab.Milestones => KeyMilestones,
            _ => KeyLeaderboards,
        };
        if (HasSeen(key))
            return;
        OnClickInfo();
        SetSeen(key, true);
    }

    private LessonStep[] MakeLesson() => ActiveTab switch
    {
        Tab.TeamLog =>
        [
            new("TID_SB_TEAMLOG_FTUE_1", m_teamLogContent.GiftArea, IsLower: false, m_teamLogContent.AnnouncementArea),
            new("TID_SB_TEAMLOG_FTUE_2", m_teamLogContent.GiftArea, IsLower: false, m_teamLogContent.AnnouncementArea),
            new("TID_SB_TEAMLOG_FTUE_3", m_teamLogContent.AnnouncementArea, IsLower: true, m_teamLogContent.GiftArea),
        ],
        Tab.Milestones =>
        [
            new("TID_SB_MILESTONES_FTUE_1", LeaderboardButton, IsLower: false, m_milestonesContent.PersonalArea),
            new("TID_SB_MILESTONES_FTUE_2", LeaderboardButton, IsLower: false, m_milestonesContent.TeamArea),
        ],
        _ =>
        [
            new("TID_SB_LEADERBOARDS_FTUE_1", LeaderboardButton, IsLower: false, LeaderboardButton),
            new("TID_SB_LEADERBOARDS_FTUE_2", LeaderboardButton, IsLower: false, m_leaderboardsContent.TeamButton, m_leaderboardsContent.TeamContent) { Begin = m_leaderboardsContent.ActivateTeamTab },
            new("TID_SB_LEADERBOARDS_FTUE_3", LeaderboardButton, IsLower: false, m_leaderboardsContent.GlobalButton, m_leaderboardsContent.GlobalContent) { Begin = m_leaderboardsContent.ActivateGlobalTab },
        ],
    };

    private void ShowStep(PopupIslandTutorial speaker)
    {
        var step = m_lesson[m_onboardingStep - 1];
        step.Begin?.Invoke();
        Array.ForEach(step.Raised, OverrideCanvas);
        speaker.SetTopBubbleVerticalPosition(step.Anchor, step.IsLower);
    }

    private void EndLesson()
    {
        if (m_lesson.Length == 0)
            return;
        if (m_onboardingStep <= m_lesson.Length)
            Array.ForEach(m_lesson[m_onboardingStep - 1].Raised, ResetCanvas);
        m_lesson = [];
        m_ftueOverlay.SetActive(false);
        m_touches?.Dispose();
        m_touches = null;
        Speaker?.Close();
    }

    /// <summary>Before the dimming.</summary>
    private static void OverrideCanvas(SceneObject canvas)
    {
        var layer = canvas.GetOrAdd<DrawLayer>();
        (layer.Layer, layer.Order, layer.Enabled) = ("Popups", 1, true);
    }

    private static void ResetCanvas(SceneObject canvas) => canvas.GetOrAdd<DrawLayer>().Enabled = false;

    private static bool HasSeen(string key) => UserPrefs.Instance!.GetFlag(key);

    private static void SetSeen(string key, bool hasSeen)
    {
        UserPrefs.Instance!.SetFlag(key, hasSeen);
        UserPrefs.Instance.Save();
    }

    /// <param name="Anchor">The bubble lies above its middle, or a little below.</param>
    /// <param name="Raised">What it speaks of.</param>
    private sealed record LessonStep(string TextId, SceneObject Anchor, bool IsLower, params SceneObject[] Raised)
    {
        public Action? Begin { get; init; }
    }
}
