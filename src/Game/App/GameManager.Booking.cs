using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>Books what came of a level.</summary>
public sealed partial class GameManager
{
    public void HandleLevelCompleted(int totalCoins, int campaignTokens, int collectEventTokens, int collectedRaidTokens,
        int collectedBingoTokens, bool skipPlayerStatusUpdate)
    {
        Inventory.Instance?.ApplyOperation(
            new Inventory.OperationLevel(true, m_currentLevelIndex, totalCoins, campaignTokens, null, null, collectEventTokens, 0), false);
        foreach (var companion in Features.Of<ILevelCompanion>())
            companion.BookWin(LevelNotes);
        SaveLevelWon(m_currentLevelIndex);
        GameProgress.Instance?.ResetLastLevelAttempts();
        EventManager.SendSimpleEvent(Events.LevelCompleted);
    }

    public void HandleLevelFailed()
    {
        foreach (var companion in Features.Of<ILevelCompanion>())
            companion.BookLoss(LevelNotes);
        EventManager.SendSimpleEvent(Events.LevelFailed);
    }

    /// <summary>Books a quit and leaves the level.</summary>
    public void HandleLevelQuit() => GoToIsland(true, false);
}
