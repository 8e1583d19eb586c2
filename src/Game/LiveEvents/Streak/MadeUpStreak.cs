using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What the streak's screens show when they are opened by themselves.</summary>
internal static class MadeUpStreak
{
    public static MiniEventInfo Make(DateTime now)
    {
        long ms = new DateTimeOffset(now).ToUnixTimeMilliseconds();
        Inventory.ItemTypes[] birds = [Inventory.ItemTypes.InGameBoosterPyrra, Inventory.ItemTypes.InGameBoosterVexel, Inventory.ItemTypes.InGameBoosterThudra];
        return new MiniEventInfo
        {
            type = QuestConfig.MiniEventType.Streak,
            startTime = ms - 60_000,
            endTime = ms + 180_000_000,
            isGenerousStreak = true,
            streakBenefits =
            [
                .. Enumerable.Range(0, 6).Select(step => new StreakBenefitInfo
                {
                    scoreBonus = (step + 1) * 5, boosters = birds[..((step + 1) / 2)], outfitId = $"ch1_h1_outfit{step + 1}",
                }),
            ],
        };
    }
}
