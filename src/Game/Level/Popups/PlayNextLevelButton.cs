using System.Collections;
using System.Globalization;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Quests;

namespace Plumora.Game.Level;

/// <summary>The island's big button that leads to the next level.</summary>
public sealed partial class PlayNextLevelButton : Component
{
    private const float SecondsBetweenViews = 1;

    private bool m_enabled;
    private Routine? m_coUpdateReward;

    /// <summary>All levels of the saga are won.</summary>
    public static bool OutOfContent =>
        GameManager.Instance is { } game && GameProgress.Instance is { } progress && game.LevelsCount < progress.LastLevelIndex + 1;

    public void Enable()
    {
        m_enabled = true;
        m_animator.SetTrigger("Pulse");
    }

    public void Disable()
    {
        m_enabled = false;
        m_animator.SetTrigger("Disable");
    }

    public void StartUpdatingView() => m_coUpdateReward ??= StartRoutine(KeepUpdatingView());

    public void StopUpdatingView()
    {
        StopAllRoutines();
        m_coUpdateReward = null;
    }

    public void UpdateView()
    {
        m_face.ShowMarks();
        m_face.Show(
            OutOfContent && !LevelRoad.Current.OutlastsSaga
                ? Localizer.Localize("TID_BTN_PLAY")
                : ((GameManager.Instance?.GetLevelIndex() ?? 0) + 1).ToString(CultureInfo.InvariantCulture),
            LevelDifficultyManager.Instance?.GetCurrentLevelDifficulty(false) ?? LevelDifficultyGroups.Easy);
    }

    /// <summary>What a press does where the button leads to other levels than the island's next one.</summary>
    public Action? Pressed { get; set; }

    public void OnPlay()
    {
        Sounds.ButtonPress();
        if (Pressed != null)
        {
            Pressed();
            return;
        }

        if (MicroMissionLogic.ClaimFirst())
            return;

        bool isPeakLeague = PeakLeagueManager.Instance is { IsActive: true };
        if (OutOfContent && !LevelRoad.Current.OutlastsSaga && !(m_enabled && isPeakLeague))
        {
            // The last league may have ended while the player was at home, and only the server knows the next one.
            GameClient.Instance?.PlayerStatus(false, nameof(PopupOutOfContent));
            PopupManager.Instance?.GetPopup<PopupOutOfContent>()?.Open();
        }
        else if (m_enabled)
        {
            OpenLevel();
        }
    }

    protected override void OnCreate()
    {
        Enable();
        StartUpdatingView();
    }

    protected override void OnEnabled() => StartUpdatingView();

    protected override void OnDisabled() => StopUpdatingView();

    protected override void OnDestroyed() => StopUpdatingView();

    private void OpenLevel()
    {
        if (PopupManager.Instance is not { } popups)
        {
            LevelManager.StartNextLevelAtOnce();
            return;
        }

        GameAnalytics.currentLevelSummary.originScreen =
            popups.IsPopupOpen<PopupMiniEventStreak>() ? "streak" : popups.IsPopupOpen<PopupMiniEventBingo>() ? "bingo" : "map";
        if (!PopupGetMoreLives.CheckLives(OnPlay))
            return;
        // Since the player came home, a new week of the peak league may have begun, or a pause have earned them an easier level.
        GameManager.Instance?.PrepareLevelToStart(isSafetyNetEnabled: true);
        popups.CloseAllPopups();
        m_entry?.Stop();
        popups.GetPopup<PopupLevelInfo>()?.Open(null, null);
    }

    private IEnumerator KeepUpdatingView()
    {
        while (true)
        {
            UpdateView();
            yield return Wait.Seconds(SecondsBetweenViews);
        }
    }
}
