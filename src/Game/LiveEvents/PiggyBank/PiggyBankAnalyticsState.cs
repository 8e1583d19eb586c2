using System.Globalization;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How often the player has filled the piggy bank.</summary>
public sealed class PiggyBankAnalyticsState : Feature, IHasPlayerState
{
    public IEnumerable<(int Turn, Action<Dictionary<string, string>> Tell)> PlayerState =>
    [
        (14, static values =>
        {
            if (PiggyBankLogic.Running?.Info is not { } bank)
                return;
            values["piggy_bank_threshold_lv1_reach_count"] = bank.PB_piggyBankThresholdLv1ReachCount.ToString(CultureInfo.InvariantCulture);
            values["piggy_bank_threshold_lv2_reach_count"] = bank.PB_piggyBankThresholdLv2ReachCount.ToString(CultureInfo.InvariantCulture);
            values["golden_egg_reach_count"] = bank.PB_piggyBankGoldenEggReachCount.ToString(CultureInfo.InvariantCulture);
        }),
    ];
}
