using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Every won level feeds it. At two marks it may be broken, and enough broken ones bring the golden egg.</summary>
public sealed class PiggyBankLogic : EventLogic
{
    public static PiggyBankLogic? Running => MiniEventManager.Running<PiggyBankLogic>();

    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.PiggyBank;

    public override void MakeUp() => MadeUpPiggyBank.Schedule();

    public int ThresholdLv1WinRequire => Info.PB_thresholdLv1WinRequire;

    public int ThresholdLv2WinRequire => Info.PB_thresholdLv2WinRequire;

    public string ThresholdLv1ProductID => Info.PB_thresholdLv1ProductID;

    public string ThresholdLv2ProductID => Info.PB_thresholdLv2ProductID;

    public int GoldenEggPBRequire => Info.PB_goldenEggPBRequire;

    public string GoldenEggProductID => Info.PB_goldenEggProductID;

    public int GoldenEggProgress => Info.PB_goldenEggProgress;

    public int PiggyBankProgress => Info.PB_piggyBankProgress;

    public int PiggyBankThresholdLv1ReachCount => Info.PB_piggyBankThresholdLv1ReachCount;

    public int PiggyBankThresholdLv2ReachCount => Info.PB_piggyBankThresholdLv2ReachCount;

    public int GoldenEggReachCount => Info.PB_piggyBankGoldenEggReachCount;

    public bool CanPurchaseGoldenEggOffer => GoldenEggProgress >= GoldenEggPBRequire;

    /// <summary>For the first mark or the second.</summary>
    public (int Wins, string ProductId) GetThreshold(int level) => level == 2
        ? (ThresholdLv2WinRequire, ThresholdLv2ProductID)
        : (ThresholdLv1WinRequire, ThresholdLv1ProductID);

    public bool IsReached(int level) => PiggyBankProgress >= GetThreshold(level).Wins;

    public void UpdatePiggyBankProgress(int progress) => Info.PB_piggyBankProgress = progress;

    public ValidationResult Validate(params object[] dependencies) => new();
}
