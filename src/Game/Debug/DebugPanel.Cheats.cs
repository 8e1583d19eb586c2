using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;
using Plumora.Game.Quests;

namespace Plumora.Game.Debug;

/// <summary>Cheats that gestures on the panel's button start, too.</summary>
public sealed partial class DebugPanel
{
    public void DebugSwipeUp() => IfCheating(CheatCompleteLevel);

    public void DebugSwipeDown() => IfCheating(CheatFailLevel);

    public void DebugSwipeLeft() => IfCheating(Add1000HardCoins);

    public void DebugSwipeRight() => IfCheating(Add100BirdCoins);

    public void DebugLongTap() => IfCheating(() => LevelManager.Instance?.DebugRestartLevelWithAllBoosters());

    public void CheatCompleteLevel() => EndLevel(static level => level.CheatWinLevel(0));

    public void CheatFailLevel() => EndLevel(static level => level.CheatFailLevel());

    /// <summary>At home only: it leads there.</summary>
    public static void CompleteNextLevelFromIsland(int collectEventTokens)
    {
        if (LevelManager.Instance != null)
            return;
        Game.CheatCompleteNextLevel(collectEventTokens);
        World.Current.Scenes.FindComponent<SeasonButton>()?.UpdateBadgeCount();
    }

    public void Add1000HardCoins() => AddCoins(0, 1000);

    /// <summary>A thousand, in fact; nearly ten with the shift key.</summary>
    public void Add100BirdCoins() => AddCoins(World.Input.IsKeyHeld("LeftShift") ? 9999 : 1000, 0);

    public static void AddCoins(int coins, int gems) => Inventory.Instance!.ApplyOperation(new Inventory.OperationDebug(coins, gems));

    /// <summary>A quest counts attempts by their first move, which this one may never have had.</summary>
    private static void EndLevel(Action<LevelManager> end)
    {
        if (LevelManager.Instance is { } level)
        {
            if (level.TurnCounter == 0 && Game.CurrentGamePlayMode == GamePlayMode.Event)
                Game.CurrentQuest?.HandleFirstTurnCompleted();
            end(level);
        }

        PopupManager.Instance!.CloseDebugPanel();
    }

    private static void IfCheating(Action cheat)
    {
        if (BuildConfig.IsCheatsEnabled)
            cheat();
    }
}
