using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Leads on after a won level. Where on its road the level lies is in its notes, since the win may be booked at the next start.</summary>
public sealed class RaidProgress : Feature, ILevelCompanion
{
    private const string NotedStart = "RaidStart";
    private const string NotedPlace = "RaidPlace";
    private const string NotedRepeat = "RaidRepeat";

    int IPlace<ILevelCompanion>.Number => 100;

    public void PrepareLevel(LevelNotes notes)
    {
        if (GameManager.Instance is { CurrentGamePlayMode: GamePlayMode.Raid } && RaidLogic.Running is { } logic)
            (notes[NotedStart], notes[NotedPlace], notes[NotedRepeat]) = (logic.StartTime, logic.GetCurrentLevelIndex(), logic.IsRepeatRoad ? 1 : 0);
    }

    public void BookWin(WonLevel win)
    {
        if (win.notes[NotedPlace] is { } place && RaidLogic.Running?.StartTime == win.notes[NotedStart])
            Inventory.Instance?.ApplyOperation(new Inventory.OperationUpdateRaidProgress((int)place + 1, win.notes[NotedRepeat] == 1));
    }
}
