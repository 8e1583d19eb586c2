/*
 * Tells the general level flow how a dive level behaves, mostly by passing questions on to the
 * game manager, the dive manager and the saved progress. CountAttempt raises the count that
 * LastAttempts reads, and MoveOn clears it after a win.
 */
using Plumora.Game.App;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The levels of the hatchling dive. They lead back to its popup.</summary>
public sealed class DiveRoad : LevelRoad
{
    public override GamePlayMode Mode => GamePlayMode.Dive;

    public override int LevelIndex => Game.m_currentDiveLevelIndex;

    public override Board.Level? Level => Game.m_currentLevelHatchlingDive;

    /// <summary>
    /// Also true when there is no manager at all.
    /// </summary>
    public override bool IsOver => HatchlingDiveManager.Instance is not { IsHatchlingDiveRunning: true };

    public override int LastAttempts => GameProgress.Instance?.GetLastHatchlingLevelAttempts() ?? 0;

    /// <summary>
    /// The running attempt must be counted already: 1 is the first try, while 0 means that none was
    /// counted.
    /// </summary>
    public override bool IsFirstTry => LastAttempts == 1;

    public override bool HasFirstTryBadge => true;

    public override bool IsAttemptRemembered => false;

    public override bool LeadsHome => false;

    public override string AnalyticsName => "hatchling_dive";

    public override string AnalyticsAttempts => "dive_level_attempts";

    public override void Prepare(bool isSafetyNetEnabled) => Game.PrepareDiveLevelToStart(isSafetyNetEnabled);

    public override void CountAttempt() => GameProgress.Instance?.IncLastHatchlingDiveLevelAttempts(1);

    /// <summary>
    /// Clears the synced and the local part, so the next level starts from 0.
    /// </summary>
    public override void MoveOn(WonLevel win) => GameProgress.Instance?.ResetLastHatchlingLevelAttempts();
}
