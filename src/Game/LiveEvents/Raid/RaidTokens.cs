using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>What a won level has collected for the raid. Its way through the raid is booked later, at a turn of its own.</summary>
public sealed class RaidTokens : Feature, ILevelCompanion
{
    public int Number => 30;

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes) => GameManager.Instance?.ResetRaidTokenAmount();

    public void BookWin(WonLevel win)
    {
        if (win.raidTokens > 0)
            Inventory.Instance?.ApplyOperation(new Inventory.OperationUpdateRaidToken(win.raidTokens));
    }
}
