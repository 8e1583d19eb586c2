using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>The levels that open the island room by room.</summary>
public class SagaRoad : LevelRoad
{
    public override GamePlayMode Mode => GamePlayMode.Saga;

    public override int LevelIndex => Game.m_currentLevelIndex;

    public override int LastAttempts => GameProgress.Instance?.GetLastLevelAttempts() ?? 0;

    public override bool IsFirstTry => LastAttempts == 1;

    public override bool HasFirstTryBadge => true;

    public override ReliefSystemManager.ReliefGameMode ReliefMode => ReliefSystemManager.ReliefGameMode.Saga;

    public override string AnalyticsName => "saga";

    public override void CountAttempt() => GameProgress.Instance?.IncLastLevelAttempts(1);

    /// <summary>Won again from the list of levels, a level leads nowhere new.</summary>
    public override void MoveOn(WonLevel win)
    {
        if (GameProgress.Instance is not { } progress)
            return;
        if (win.levelIndex >= progress.LastLevelIndex && progress.LastLevelIndex + 1 <= Game.LevelsCount)
            progress.SetLastLevelIndex(progress.LastLevelIndex + 1);
        progress.ResetLastLevelAttempts();
    }
}
