using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// While a level is played, the streak stands where a loss would leave it: closing the game counts as one. What the result counts from
/// is in the level's notes.
/// </summary>
public sealed class TreasureHuntFeature : Feature, ILevelCompanion, IBeforeLevel, IAtStake, IHasIslandButtons, IHasEventTools
{
    private const string NotedStart = "TreasureHuntStart";
    private const string NotedStreak = "TreasureHunt";
    private const string Dice = "icons/treasure_hunt_dice";

    int IPlace<ILevelCompanion>.Number => 80;

    int IPlace<IBeforeLevel>.Number => 30;

    int IPlace<IAtStake>.Number => 50;

    int IPlace<IHasIslandButtons>.Number => 15;

    int IPlace<IHasEventTools>.Number => 30;

    public IEnumerable<IslandButton> IslandButtons =>
    [
        new(IslandButton.Place.Events, TreasureHuntButton.Template, static () => MiniEventManager.IsToBeSeen(QuestConfig.MiniEventType.TreasureHunt)) { Arrival = Arrive },
    ];

    public Template? Button => TreasureHuntLogic.Running != null ? TreasureHuntButton.BeforeLevel : null;

    public void PrepareLevel(LevelNotes notes)
    {
        GameManager.Instance?.CurrentTreasureHuntStreak = -1;
        GameManager.Instance?.CollectedTreasureHuntDice = 0;
        if (TreasureHuntLogic.Running is not { } logic)
            return;
        (notes[NotedStart], notes[NotedStreak]) = (logic.StartTime, logic.StreakProgress);
        GameManager.Instance?.CurrentTreasureHuntStreak = logic.StreakProgress;
        logic.SendUpdateStreakOperation(0);
    }

    /// <summary>Shown with what the level pays; the streak decides again when it is booked.</summary>
    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        if (TreasureHuntLogic.Running is { } logic)
            payout.tokens.Add(new LevelTokens("TreasureHunt", Dice, logic.GetDice(FindStreak(notes, logic) ?? 0)));
    }

    /// <summary>A hunt that has begun during the level takes its win as the first.</summary>
    public void BookWin(WonLevel win)
    {
        if (TreasureHuntLogic.Running is not { } logic)
            return;
        int before = FindStreak(win.notes, logic) ?? 0, dice = logic.GetDice(before);
        Inventory.Instance?.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.TreasureHuntDice, "", dice));
        GameManager.Instance?.CollectedTreasureHuntDice = dice;
        int after = Math.Min(before + 1, TreasureHuntLogic.MaxStreak);
        GameManager.Instance?.CurrentTreasureHuntStreak = after;
        logic.SendUpdateStreakOperation(after);
    }

    public void BookLoss(LevelNotes notes) => TreasureHuntLogic.Running?.SendUpdateStreakOperation(0);

    public void BookQuit(LevelNotes notes)
    {
        if (TreasureHuntLogic.Running is { } logic && FindStreak(notes, logic) is { } streak)
            logic.SendUpdateStreakOperation(streak);
    }

    /// <summary>The dice that a win would bring.</summary>
    public Stake? GetStake(LevelNotes notes) => TreasureHuntLogic.Running is { } logic
        ? new Stake(PopupOutOfTurns.MakeRow("TreasureHunt", Dice, logic.GetDice(FindStreak(notes, logic) ?? 0))) : null;

    public void AddTools(DebugPanel panel, SceneObject page) => panel.AddButton(page, "Unlock the treasure chest", static () =>
        GameClient.Instance?.DebugUnlockTreasureChest(static (_, _) => EventManager.SendSimpleEvent(Events.TreasureHuntUpdated)), isLeftColumn: false);

    private static IEnumerator? Arrive(SceneObject button) =>
        TreasureHuntLogic.Running != null && IslandEntryEvents.HasCameFromWonLevel && GameManager.Instance is { CollectedTreasureHuntDice: > 0 and var dice }
            ? button.Get<TreasureHuntButton>()!.CoPlayEntryEvent(dice) : null;

    /// <summary>
    /// None when this very hunt didn't run at the level's start. The records hold none while a level is played, unless more was won on another
    /// device since it began.
    /// </summary>
    private static int? FindStreak(LevelNotes notes, TreasureHuntLogic logic) =>
        notes[NotedStart] == logic.StartTime ? Math.Max((int)notes[NotedStreak]!, logic.StreakProgress) : null;
}
