using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>What testers do to a level.</summary>
public sealed partial class LevelManager
{
    private bool m_hasAllBoosters;

    public void CheatWinLevel()
    {
        if (IsPlayerMoveState)
            GameManager.Instance?.SaveLevelWon(m_levelIndex);
        m_fsm.ProcessEvent(Events.LevelCompleted);
    }

    public void CheatFailLevel()
    {
        m_fsm.ProcessEvent(Events.LevelFailed);
        m_gameLogic?.CheatLevelFail();
    }

    public void DebugRestartLevelWithAllBoosters()
    {
        m_hasAllBoosters = true;
        RestartLevel();
        m_hasAllBoosters = false;
    }
}
