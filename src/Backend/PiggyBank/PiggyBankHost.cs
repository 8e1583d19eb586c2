using Plumora.Backend.Events;
using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.PiggyBank;

/// <summary>Counts the wins in the bank, and empties it when it was broken.</summary>
internal sealed class PiggyBankHost : EventHost<PiggyBankHost.Kept>
{
    protected override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.PiggyBank;

    public override void BringBack(Visit visit, PlayerStatusResponse known)
    {
        base.BringBack(visit, known);
        visit.Own<Kept>().counted = Find(visit)?.PB_piggyBankProgress ?? 0;
    }

    public override bool Allows(Visit visit, Inventory.OperationBase operation) => operation is Inventory.OperationUpdatePiggyBankProgress;

    public override void Follow(Visit visit, Inventory.OperationBase operation)
    {
        if (operation is not Inventory.OperationUpdatePiggyBankProgress || Find(visit) is not { } info)
            return;
        var kept = visit.Own<Kept>();
        // Each is a win. A device that hasn't heard of the latest ones counts on from fewer.
        if (!visit.Settings.HasCheats)
            info.PB_piggyBankProgress = Math.Max(info.PB_piggyBankProgress, kept.counted + 1);
        if (IsPassed(info.PB_thresholdLv1WinRequire))
            info.PB_piggyBankThresholdLv1ReachCount++;
        if (IsPassed(info.PB_thresholdLv2WinRequire))
            info.PB_piggyBankThresholdLv2ReachCount++;
        kept.counted = info.PB_piggyBankProgress;

        bool IsPassed(int mark) => kept.counted < mark && info.PB_piggyBankProgress >= mark;
    }

    /// <summary>What was in it is granted already.</summary>
    public override void GrantProduct(Visit visit, string product)
    {
        if (Find(visit) is not { } info)
            return;
        if (product == info.PB_goldenEggProductID)
        {
            info.PB_goldenEggProgress = 0;
        }
        else if (product == info.PB_thresholdLv1ProductID || product == info.PB_thresholdLv2ProductID)
        {
            info.PB_piggyBankProgress = visit.Own<Kept>().counted = 0;
            if (++info.PB_goldenEggProgress == info.PB_goldenEggPBRequire)
                info.PB_piggyBankGoldenEggReachCount++;
        }
    }

    protected override void Begin(Visit visit, Kept kept, MiniEventInfo info)
    {
        kept.counted = 0;
        if (visit.Settings.Events.eventConfig?.piggyBankConfigs is not [var config, ..])
            return;
        info.PB_thresholdLv1WinRequire = config.thresholdLv1WinRequire;
        info.PB_thresholdLv2WinRequire = config.thresholdLv2WinRequire;
        info.PB_thresholdLv1ProductID = config.thresholdLv1ProductID ?? "";
        info.PB_thresholdLv2ProductID = config.thresholdLv2ProductID ?? "";
        info.PB_goldenEggPBRequire = config.goldenEggPBRequire;
        info.PB_goldenEggProductID = config.goldenEggProductID ?? "";
    }

    internal sealed class Kept : KeptEvent
    {
        /// <summary>The wins up to which marks have been counted.</summary>
        public int counted;
    }
}
