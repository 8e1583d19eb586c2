using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class BattlePassFeature : Feature, ILevelCompanion
{
    int IPlace<ILevelCompanion>.Number => 110;

    /// <summary>The server knows what a win is worth.</summary>
    public void BookWin(WonLevel win)
    {
        if (MiniEventManager.Instance is { IsBattlePassRunning: true })
            Inventory.Instance?.ApplyOperation(new Inventory.OperationUpdateBattlePassProgress());
    }
}
