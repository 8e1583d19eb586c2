/*
 * Sells shells for gems on top of PopupBuyTokens, which this class tells the terms, whether the
 * event runs and which inventory operation adds the shells.
 */
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>A few more shells for gems.</summary>
public sealed class PopupBuyBingoBall : PopupBuyTokens
{
    public static PopupTemplate Template { get; } = MakeTemplate<PopupBuyBingoBall>("pieces/token_bingo", "TID_BINGO_MORE_SHELLS");

    protected override bool IsEventRunning => MiniEventManager.Instance is { IsBingoRunning: true };

    protected override Sale Terms { get; } = new("bingo", "bingo_token", ["bingo", "bingo_token"], "bingo");

    protected override Inventory.OperationBase Add(int tokens) => new Inventory.OperationAddItem(Inventory.ItemTypes.BingoToken, "", tokens);

    /// <summary>
    /// Price and amount are read from the configuration anew and set before the base updates the
    /// view.
    /// </summary>
    protected override void UpdateView()
    {
        (GemCount, TokenCount) = (GameConfig.BingoShellPrice, GameConfig.BingoShellAmountPerBuy);
        base.UpdateView();
    }
}
