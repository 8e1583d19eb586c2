using Plumora.Backend.Events;
using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Streaks;

/// <summary>Says what each step of a streak brings. The device counts the steps.</summary>
internal sealed class StreakHost : EventHost<StreakHost.Kept>
{
    protected override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Streak;

    protected override void Begin(Visit visit, Kept kept, MiniEventInfo info)
    {
        var config = visit.Settings.Events.eventConfig?.streakConfigs?.FirstOrDefault();
        info.isGenerousStreak = config?.isGenerous ?? true;
        info.streakBenefits =
        [
            .. (config?.benefits is { Length: > 0 } benefits ? benefits : [new QuestConfig.StreakBenefit()]).Select(static benefit => new StreakBenefitInfo
            {
                scoreBonus = benefit.scoreBonus, extraMoves = benefit.extraMoves, boosters = benefit.boosters ?? [], outfitId = benefit.outfitId ?? "",
            }),
        ];
    }

    internal sealed class Kept : KeptEvent;
}
