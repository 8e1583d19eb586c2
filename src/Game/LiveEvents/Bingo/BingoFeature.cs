using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class BingoFeature : Feature, ILevelCompanion, IBeforeLevel, IAtStake, IHasIslandButtons, IHasEventTools
{
    /// <summary>The shells of a won level. While bingo runs they are booked also when there are none.</summary>
    public const string Tokens = "Bingo";

    int IPlace<ILevelCompanion>.Number => 40;

    int IPlace<IAtStake>.Number => 40;

    int IPlace<IHasIslandButtons>.Number => 10;

    public IEnumerable<IslandButton> IslandButtons =>
    [
        new(IslandButton.Place.Events, BingoButton.Template, static () => MiniEventManager.IsToBeSeen(QuestConfig.MiniEventType.Bingo)) { Arrival = static shown => Arrive(shown.Get<BingoButton>()) },
    ];

    public Sprite? Token => IsRunning ? Pictures.Get("pieces/token_bingo") : null;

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

    /// <summary>Counts while bingo runs; only shells are seen.</summary>
    public Stake? GetStake(LevelNotes notes) => !IsRunning ? null
        : new Stake(GameManager.Instance is { CollectedBingoToken: > 0 } game ? PopupOutOfTurns.MakeRow("Bingo", "pieces/token_bingo", game.CollectedBingoToken) : null);

    public void AddTools(DebugPanel panel, SceneObject page) => panel.AddButton(page, "Add 10 bingo shells", static () =>
    {
        Inventory.Instance!.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.BingoToken, "", 10));
        GameClient.Instance?.PlayerStatus(false, "DebugBingo");
    }, isLeftColumn: false);

    private static IEnumerator? Arrive(BingoButton? button)
    {
        if (IsRunning)
            return IslandEntryEvents.HasCameFromWonLevel ? button?.CoPlayEntryEvent() : null;
        // The card was finished, and the new one didn't come: without a connection, or because the game was closed.
        if (MiniEventManager.Instance?.BingoLogic is { IsAllRewardClaimed: true } && PopupManager.Instance is { } popups && !popups.IsPopupOpen<PopupMiniEventBingo>())
            GameClient.Instance?.BingoReset(static (_, _) => { });
        return null;
    }
}
