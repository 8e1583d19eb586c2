using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What its screens show when they are opened by themselves: the first mark is reached, and two banks are broken.</summary>
internal static class MadeUpPiggyBank
{
    public static void Schedule()
    {
        var events = PlayerState.Current.Events;
        if (events.Find(QuestConfig.MiniEventType.PiggyBank) != null)
            return;
        long now = new DateTimeOffset(PlayerState.Current.Now()).ToUnixTimeMilliseconds();
        events.Schedule.Add(new MiniEventInfo
        {
            type = QuestConfig.MiniEventType.PiggyBank,
            startTime = now - 60_000,
            endTime = now + 90_000_000,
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
