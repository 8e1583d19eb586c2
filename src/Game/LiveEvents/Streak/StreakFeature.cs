/*
 * Connects the streak with the course of a level. PrepareLevel comes first: it writes the event's
 * start time and both counts to the notes and the benefit to GameManager, where the start, the
 * birds, the payout and the stake read it. Exactly one result is then to be booked, and each
 * booking takes its base from the notes, because the stored streak has already been lowered.
 */
using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Competitions;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// While a level is played, the streak stands where a loss would leave it: closing the game counts as one. What the result counts from
/// is in the level's notes.
/// </summary>
public sealed class StreakFeature : Feature, ILevelOpening, ILevelCompanion, IBeforeLevel, IAfterLevel, IAtStake, IHasIslandButtons, IHasEventTools
{
    /// <summary>
    /// The start time tells which event the two counts belong to, so those of another event are not
    /// applied to this one.
    /// </summary>
    private const string NotedStart = "StreakStart";
    private const string NotedStreak = "Streak";
    private const string NotedLast = "StreakLast";

    /// <summary>
    /// The class stands in several places, each with a number of its own, so Number is implemented
    /// explicitly for each interface.
    /// </summary>
    int IPlace<ILevelOpening>.Number => 10;

    int IPlace<ILevelCompanion>.Number => 50;

    int IPlace<IBeforeLevel>.Number => 10;

    int IPlace<IAfterLevel>.Number => 10;

    int IPlace<IAtStake>.Number => 10;

    int IPlace<IHasEventTools>.Number => 10;

    int IPlace<IHasIslandButtons>.Number => 20;

    public IEnumerable<IslandButton> IslandButtons =>
    [
        new(IslandButton.Place.Events, StreakButton.Template, static () => MiniEventManager.IsToBeSeen(QuestConfig.MiniEventType.Streak)) { Arrival = WinsInRowButton.Arrive },
    ];

    /// <summary>The birds stay away from lessons, so nothing promises them there.</summary>
    public Template? Row => StreakLogic.Running is { } logic && !LevelManager.IsLessonAhead ? StreakStepInfo.Alone(StreakStepInfo.Row, logic.CurrentBenefit, logic.CurrentStreak) : null;

    public string? NoteTextId => StreakLogic.Running != null && GameManager.Instance is { m_currentStreakBenefit: not null } ? "TID_STREAK_GOES_ON" : null;

    /// <summary>Feathers are for the league, so without one a streak brings none.</summary>
    internal static bool HasScoreBonus => LeagueCycleManager.Instance is { IsLeaguesUIActive: true };

    /// <summary>
    /// A forced streak lends this attempt the last step's benefit, but the notes keep the true
    /// counts, so the result is booked as usual.
    /// </summary>
    public void PrepareLevel(LevelNotes notes)
    {
        if (GameManager.Instance is not { } game)
            return;
        (game.m_currentStreakBenefit, game.CurrentStreak) = (null, -1);
        // The benefit has been cleared before this check, so an attempt without a streak doesn't
        // inherit that of the attempt before.
        if (StreakLogic.Running is not { } logic)
            return;
        (notes[NotedStart], notes[NotedStreak], notes[NotedLast]) = (logic.StartTime, logic.CurrentStreak, logic.LastStreak);
        (game.m_currentStreakBenefit, game.CurrentStreak) = game.IsStreakForced
            ? (logic.Benefits[^1], logic.Length - 1) : (logic.CurrentBenefit, logic.CurrentStreak);
        // A generous streak of 4 is stored as 3 here, any other as 0. A win then counts from the
        // noted 4 and makes it 5, if there is such a step. This must come after the notes are
        // written, as it overwrites both counts.
        logic.Set(logic.AfterLoss(logic.CurrentStreak), last: logic.CurrentStreak);
    }

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes)
    {
        // The bonus enters the league score at the start, before anything is won.
        if (StreakLogic.Running != null && HasScoreBonus && GameManager.Instance is { m_currentStreakBenefit: { } benefit } game)
            game.AddLeagueScore(benefit.scoreBonus);
    }

    public IEnumerable<TileObject.Type> GetBirds(LevelNotes notes) =>
        (GameManager.Instance?.m_currentStreakBenefit?.boosters ?? []).Select(LevelManager.HeroOf).OfType<TileObject.Type>();

    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        // Reports the bonus that StartLevel added, under the same conditions; it doesn't add it to
        // the score again.
        if (StreakLogic.Running != null && HasScoreBonus && GameManager.Instance is { m_currentStreakBenefit: { } benefit })
            payout.streakCampaignTokens = benefit.scoreBonus;
    }

    public void BookWin(WonLevel win)
    {
        if (StreakLogic.Running is not { } logic)
            return;
        int before = StreakBefore(win.notes, logic);
        // On the last step a win changes nothing: with 6 steps, 5 stays 5, and as both counts are
        // equal the popup plays no change.
        logic.Set(logic.AfterWin(before), last: before);
    }

    public void BookLoss(LevelNotes notes)
    {
        if (StreakLogic.Running is not { } logic)
            return;
        // Within the same event this arrives at the value that PrepareLevel has already stored. It
        // makes a difference if another event has begun since.
        int before = StreakBefore(notes, logic);
        logic.Set(logic.AfterLoss(before), last: before);
    }

    public void BookQuit(LevelNotes notes)
    {
        // Puts both counts back as they were, so a quit costs no step and a gain not yet seen can
        // still be shown. The casts rely on PrepareLevel writing all three notes together.
        if (StreakLogic.Running is { } logic && notes[NotedStart] == logic.StartTime)
            logic.Set((int)notes[NotedStreak]!, (int)notes[NotedLast]!);
    }

    /// <summary>
    /// Reads the attempt's values, not the stored streak, which is already lowered. At step 0 there
    /// is nothing to lose.
    /// </summary>
    public Stake? GetStake(LevelNotes notes) => StreakLogic.Running != null && GameManager.Instance is { CurrentStreak: > 0, m_currentStreakBenefit: { } benefit } game
        ? new Stake(StreakStepInfo.Alone(StreakStepInfo.Card, benefit, game.CurrentStreak)) : null;

    public void AddTools(DebugPanel panel, SceneObject page) => panel.AddButton(page, "Log streak", static () => StreakLogic.Running?.DebugLogStreak(), isLeftColumn: false);

    public IEnumerator? OpenLevel(GameHUD hud, CrumbixGameLogic rules, GridView view) => hud.coShowStreakStartFlow(rules, view);

    /// <summary>An event that has begun meanwhile counts from where it is.</summary>
    private static int StreakBefore(LevelNotes notes, StreakLogic logic) =>
        notes[NotedStart] == logic.StartTime ? (int)notes[NotedStreak]! : logic.CurrentStreak;
}
