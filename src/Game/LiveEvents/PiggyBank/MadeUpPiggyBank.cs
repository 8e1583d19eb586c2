using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What its screens show when they are opened by themselves: the first mark is reached, and two banks are broken.</summary>
internal static class MadeUpPiggyBank
{
    public static void Schedule()
    {
        PopupPiggyBank.HAS_SEEN_PIGGY_BANK_ONBOARDING = true;
        MadeUpEvents.Run(new MiniEventInfo
        {
            type = QuestConfig.MiniEventType.PiggyBank,
            PB_thresholdLv1WinRequire = 5,
            PB_thresholdLv2WinRequire = 15,
            PB_thresholdLv1ProductID = "piggy_bank_1",
            PB_thresholdLv2ProductID = "piggy_bank_2",
            PB_goldenEggPBRequire = 4,
            PB_goldenEggProductID = "golden_egg",
            PB_piggyBankProgress = 8,
            PB_goldenEggProgress = 2,
        });
    }
}
