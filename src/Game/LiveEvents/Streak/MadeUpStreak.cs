/*
 * Schedules an invented streak event of six steps, whose contents are worked out from their index.
 */
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What the streak's screens show when they are opened by themselves.</summary>
internal static class MadeUpStreak
{
    public static void Schedule()
    {
        Inventory.ItemTypes[] birds = [Inventory.ItemTypes.InGameBoosterPyrra, Inventory.ItemTypes.InGameBoosterVexel, Inventory.ItemTypes.InGameBoosterThudra];
        // The division drops the remainder: step 0 has no bird, 1 and 2 have one, 3 and 4 two, 5
        // all three. The bonus runs from 5 to 30.
        MadeUpEvents.Run(new MiniEventInfo
        {
            type = QuestConfig.MiniEventType.Streak,
            isGenerousStreak = true,
            streakBenefits =
            [
                .. Enumerable.Range(0, 6).Select(step => new StreakBenefitInfo
                {
                    scoreBonus = (step + 1) * 5, boosters = birds[..((step + 1) / 2)], outfitId = $"ch1_h1_outfit{step + 1}",
                }),
            ],
        });
    }
}
