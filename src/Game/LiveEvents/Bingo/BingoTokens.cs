using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The pearls of a won level. While bingo runs they are booked also when there are none.</summary>
public sealed class BingoTokens : Feature, ILevelCompanion
{
    public int Number => 40;

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes) => GameManager.Instance?.ResetBingoTokenAmount();

    public void BookWin(WonLevel win)
    {
        if (MiniEventManager.Instance is { IsBingoRunning: true })
            Inventory.Instance?.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.BingoToken, "", win.bingoTokens));
    }
}
