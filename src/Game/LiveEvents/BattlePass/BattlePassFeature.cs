using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class BattlePassFeature : Feature, ILevelCompanion, IAfterLevel, IHasIslandButtons
{
    int IPlace<ILevelCompanion>.Number => 110;

    int IPlace<IAfterLevel>.Number => -10;

    int IPlace<IHasIslandButtons>.Number => 4;

    public IEnumerable<IslandButton> IslandButtons =>
    [
        new(IslandButton.Place.Events, BattlePassButton.Template, static () => MiniEventManager.IsToBeSeen(QuestConfig.MiniEventType.BattlePass))
        {
            Arrival = static shown => IsRunning && IslandEntryEvents.HasCameFromWonLevel ? shown.Get<BattlePassButton>()?.CoPlayEntryEvent() : null,
        },
    ];

    public Template? Page => IsRunning ? LevelCompleteSuperBattlePassPage.Template : null;

    private static bool IsRunning => MiniEventManager.Instance is { IsBattlePassRunning: true };

    /// <summary>The server knows what a win is worth.</summary>
    public void BookWin(WonLevel win)
    {
        if (IsRunning)
            Inventory.Instance?.ApplyOperation(new Inventory.OperationUpdateBattlePassProgress());
    }
}
