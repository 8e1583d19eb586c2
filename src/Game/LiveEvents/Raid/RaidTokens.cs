/*
 * Carries raid tokens through a level: StartLevel prepares the rules, Pay puts the amount into the
 * payout under Name, and BookWin reads it back by that same Name and adds it to the inventory.
 */
using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>What a won level has collected for the raid. Its way through the raid is booked later, at a turn of its own.</summary>
public sealed class RaidTokens : Feature, ILevelCompanion
{
    public const string Name = "Raid";

    public int Number => 30;

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes)
    {
        GameManager.Instance?.ResetRaidTokenAmount();
        var logic = GameManager.Instance is { CurrentGamePlayMode: GamePlayMode.Raid } ? RaidLogic.Running : null;
        // Written at each start, also outside raid mode, where the rules get false and a weight of
        // 0.
        rules.IsRaidOn = logic != null;
        rules.CurrentRaidTokenWeight = logic?.RaidTokenWeight ?? 0;
    }

    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        if (GameManager.Instance is not { CurrentGamePlayMode: GamePlayMode.Raid } game)
            return;
        // Pieces still on their way count too: 7 collected and 2 going pay 9.
        int going = LevelManager.CountGoing(static piece => piece.IsCollectRaidToken);
        payout.tokens.Add(new LevelTokens(Name, GameData.Instance?.GetInventoryItemSprite(Inventory.ItemTypes.RaidToken), game.CollectedRaidToken + going));
    }

    public void BookWin(WonLevel win)
    {
        if (win.TokensOf(Name) is > 0 and var tokens)
            Inventory.Instance?.ApplyOperation(new Inventory.OperationUpdateRaidToken(tokens));
    }
}
