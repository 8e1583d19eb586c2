using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.Debug;

/// <summary>Cheats that gestures on the panel's button start, too.</summary>
public sealed partial class DebugPanel
{
    public void DebugSwipeUp() => IfCheating(CheatCompleteLevel);

    public void DebugSwipeDown() => IfCheating(CheatFailLevel);

    public void DebugSwipeLeft() => IfCheating(Add1000HardCoins);

    public void DebugSwipeRight() => IfCheating(Add100BirdCoins);

    public void DebugLongTap() => IfCheating(() => LevelManager.Instance?.DebugRestartLevelWithAllBoosters());

    public void CheatCompleteLevel()
    {
        LevelManager.Instance?.CheatWinLevel(0);
        PopupManager.Instance!.CloseDebugPanel();
    }

    public void CheatFailLevel()
    {
        LevelManager.Instance?.CheatFailLevel();
        PopupManager.Instance!.CloseDebugPanel();
    }

    /// <summary>At home only: it leads there.</summary>
    public static void CompleteNextLevelFromIsland(int collectEventTokens)
    {
        if (LevelManager.Instance == null)
            Game.CheatCompleteNextLevel(collectEventTokens);
    }

    public void Add1000HardCoins() => AddCoins(0, 1000);

    /// <summary>A thousand, in fact; nearly ten with the shift key.</summary>
    public void Add100BirdCoins() => AddCoins(World.Input.IsKeyHeld("LeftShift") ? 9999 : 1000, 0);

    public static void AddCoins(int coins, int gems) => Inventory.Instance!.ApplyOperation(new Inventory.OperationDebug(coins, gems));

    private static void IfCheating(Action cheat)
    {
        if (BuildConfig.IsCheatsEnabled)
            cheat();
    }
}
