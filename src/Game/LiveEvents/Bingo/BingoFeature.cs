using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class BingoFeature : Feature, ILevelCompanion
{
    /// <summary>The shells of a won level. While bingo runs they are booked also when there are none.</summary>
    public const string Tokens = "Bingo";

    int IPlace<ILevelCompanion>.Number => 40;

    private static bool IsRunning => MiniEventManager.Instance is { IsBingoRunning: true };

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes)
    {
        GameManager.Instance?.ResetBingoTokenAmount();
        var logic = IsRunning ? MiniEventManager.Instance!.BingoLogic : null;
        rules.IsBingoTokensOn = logic != null;
        rules.CurrentBingoTokenWeight = logic?.CurrentTokenWeight ?? 0;
        rules.CurrentBingoTokenMaximum = logic?.CurrentMaximumTokens ?? 0;
        rules.CurrentBingoTokensCreated = 0;
    }

    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        if (!IsRunning || GameManager.Instance is not { } game)
            return;
        int going = LevelManager.CountGoing(static piece => piece.IsCollectBingoToken);
        payout.tokens.Add(new LevelTokens(Tokens, GameData.Instance?.GetInventoryItemSprite(Inventory.ItemTypes.BingoToken), game.CollectedBingoToken + going));
    }

    public void BookWin(WonLevel win)
    {
        if (!IsRunning)
            return;
        int tokens = win.TokensOf(Tokens);
        Inventory.Instance?.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.BingoToken, "", tokens));
        // The island shows how they arrive, and the first try may have added some.
        GameManager.Instance?.ResetBingoTokenAmount();
        GameManager.Instance?.AddBingoTokenAmount(tokens);
    }
}
