using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.BoardView;

/// <summary>Shows a move to a player who hesitates, and near the end of a level what is still to do.</summary>
public sealed class GridSuggester : Component
{
    private const float SecondsBetweenChecks = 1;
    private const float BlinkSeconds = 3;
    private const float BlinkPause = 5;

    public float m_delay = 3;

    private Routine? m_waitRoutine;
    private Routine? m_objectiveHighlighter;

    public void Stop()
    {
        m_waitRoutine?.Stop();
        m_waitRoutine = null;
        LevelManager.Instance?.SetSuggestionActive(false);
        m_objectiveHighlighter?.Stop();
        m_objectiveHighlighter = null;
        HideObjectives();
    }

    public void StartIfNotRunning()
    {
        if (m_waitRoutine == null)
            Restart();
    }

    public void Restart()
    {
        Stop();
        m_waitRoutine = StartRoutine(WaitAndShow());
    }

    public void HighlightRemainingObjectivesIfNeeded()
    {
        if (LevelManager.Instance is not { LevelWinCondition: { } condition } level || m_objectiveHighlighter != null)
            return;
        int remaining = 0;
        for (int i = 0; i < condition.GetObjectivesCount(); i++)
            remaining += condition.GetObjectiveRemainingCount(i);
        if (remaining <= 0)
            return;
        bool isDue = remaining <= GameConfig.ObjectivesLeftHighlighter
            && GameConfig.ShowHintAfterTurn >= 0 && level.TurnCounter >= GameConfig.ShowHintAfterTurn;
        if (isDue || PopupManager.Instance is { DebugPanelIsAlwaysShowHints: true })
            m_objectiveHighlighter = StartRoutine(Blink());
    }

    protected override void OnCreate()
    {
        m_delay = GameProgress.QuickHintsEnabled ? GameConfig.MoveSuggestionDelay : GameConfig.MoveSuggestionDelaySlow;
        EventManager.ConnectFor(this, Events.GridInputMoveStarted, Stop);
        EventManager.ConnectFor(this, Events.GridInputMoveCancelled, StartIfNotRunning);
        EventManager.ConnectFor(this, Events.IdleStarted, Restart);
        EventManager.ConnectFor(this, Events.ExtraTurnsPurchased, Restart);
        EventManager.ConnectFor(this, Events.PlacingStreakPowerUpsCompleted, Restart);
    }

    private IEnumerator WaitAndShow()
    {
        do
        {
            yield return Wait.Seconds(SecondsBetweenChecks);
        }
        while (LevelManager.Instance is not { IsPlayerMoveState: true, m_gridView.IsIdle: true, IsLessonDue: false } level
            || level.m_tutorial is { IsForcedMoveActive: true } or { BlockMove: true });

        yield return Wait.Seconds(m_delay);
        HighlightRemainingObjectivesIfNeeded();
        LevelManager.Instance?.SetSuggestionActive(true);
    }

    private static IEnumerator Blink()
    {
        while (true)
        {
            GridHighlighter.HighlightObjectives(false, TileObject.Type.Empty);
            GameHUD.Instance?.m_objectivesPanel?.ShowObjectiveInfoHighlight();
            yield return Wait.Seconds(BlinkSeconds);
            HideObjectives();
            yield return Wait.Seconds(BlinkPause);
        }
    }

    private static void HideObjectives()
    {
        GridHighlighter.HideObjectiveHighlights();
        GameHUD.Instance?.m_objectivesPanel?.HideObjectiveInfoHighlight();
    }
}
