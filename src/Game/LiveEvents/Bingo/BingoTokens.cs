using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The pearls of a won level. While bingo runs they are booked also when there are none.</summary>
public sealed class BingoTokens : Feature, ILevelCompanion
{
    public const string Name = "Bingo";

    public int Number => 40;

    private static bool IsRunning => MiniEventManager.Instance is { IsBingoRunning: true };

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes) => GameManager.Instance?.ResetBingoTokenAmount();

    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        if (!IsRunning || GameManager.Instance is not { } game)
            return;
        int going = LevelManager.Instance?.m_gridView?.CountGoing(static piece => piece.IsCollectBingoToken) ?? 0;
        payout.tokens.Add(new LevelTokens(Name, GameData.Instance?.GetInventoryItemSprite(Inventory.ItemTypes.BingoToken), game.CollectedBingoToken + going));
    }

    public void BookWin(WonLevel win)
    {
        if (!IsRunning)
            return;
        int tokens = win.TokensOf(Name);
        Inventory.Instance?.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.BingoToken, "", tokens));
        // The island shows how they arrive, and the first try may have added some.
        GameManager.Instance?.ResetBingoTokenAmount();
        GameManager.Instance?.AddBingoTokenAmount(tokens);
    }
}
