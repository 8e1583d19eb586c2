using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// While a level is played, the streak stands where a loss would leave it: closing the game counts as one. What the result counts from
/// is in the level's notes.
/// </summary>
public sealed class TreasureHuntFeature : Feature, ILevelCompanion
{
    private const string NotedStart = "TreasureHuntStart";
    private const string NotedStreak = "TreasureHunt";

    int IPlace<ILevelCompanion>.Number => 80;

    private static TreasureHuntLogic? Running => MiniEventManager.Instance is { IsTreasureHuntRunning: true, TreasureHuntLogic: { } logic } ? logic : null;

    public void PrepareLevel(LevelNotes notes)
    {
        GameManager.Instance?.CurrentTreasureHuntStreak = -1;
        if (Running is not { } logic)
            return;
        (notes[NotedStart], notes[NotedStreak]) = (logic.StartTime, logic.StreakProgress);
        GameManager.Instance?.CurrentTreasureHuntStreak = logic.StreakProgress;
        logic.SendUpdateStreakOperation(0);
    }

    /// <summary>A hunt that has begun during the level takes its win as the first.</summary>
    public void BookWin(WonLevel win)
    {
        if (Running is not { } logic)
            return;
        int before = FindStreak(win.notes, logic) ?? 0;
        Inventory.Instance?.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.TreasureHuntDice, "", logic.GetDice(before)));
        int after = Math.Min(before + 1, TreasureHuntLogic.MaxStreak);
        GameManager.Instance?.CurrentTreasureHuntStreak = after;
        logic.SendUpdateStreakOperation(after);
    }

    public void BookLoss(LevelNotes notes) => Running?.SendUpdateStreakOperation(0);

    public void BookQuit(LevelNotes notes)
    {
        if (Running is { } logic && FindStreak(notes, logic) is { } streak)
            logic.SendUpdateStreakOperation(streak);
    }

    /// <summary>None when this very hunt didn't run at the level's start.</summary>
    private static int? FindStreak(LevelNotes notes, TreasureHuntLogic logic) => notes[NotedStart] == logic.StartTime ? (int?)notes[NotedStreak] : null;
}
