using Plumora.Backend.Calendar;
using Plumora.Backend.Events;
using Plumora.Backend.Players;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Generator;

/// <summary>Keeps the streak that the machine runs on. The game's own operation changes it.</summary>
internal sealed class GlintGeneratorHost : EventHost<GlintGeneratorHost.Kept>
{
    private const string Dive = "Dive";

    protected override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.GlintGenerator;

    public override bool Allows(Visit visit, Inventory.OperationBase operation) => operation is Inventory.OperationUpdateGlintGeneratorStreak;

    /// <summary>Only a loss lowers it, and leaves none; anything else below comes from a device that hasn't heard of the latest wins.</summary>
    public override void Follow(Visit visit, Inventory.OperationBase operation)
    {
        if (operation is not Inventory.OperationUpdateGlintGeneratorStreak || Find(visit) is not { } info)
            return;
        var kept = visit.Own<Kept>();
        if (info.streakProgress > 0 && !visit.Settings.HasCheats)
            info.streakProgress = Math.Max(info.streakProgress, kept.streak);
        kept.streak = info.streakProgress;
    }

    protected override bool IsFor(Visit visit) => visit.File.lastLevelIndex >= (Config(visit)?.fromLevel ?? 0);

    /// <summary>A new event begins with a first win as a gift. Without a dive there would be no level for it.</summary>
    protected override void Begin(Visit visit, Kept kept, MiniEventInfo info)
    {
        info.streakProgress = kept.streak = 1;
        info.affectedArea = visit.FindOpen(Dive) == null ? GlintGeneratorAffectedArea.SeasonalEvent : Config(visit)?.affectedArea ?? default;
    }

    private static QuestConfig.GlintGeneratorConfig? Config(Visit visit) => visit.Settings.Events.eventConfig?.glintGeneratorConfigs?.FirstOrDefault();

    internal sealed class Kept : KeptEvent
    {
        /// <summary>As it was told last.</summary>
        public int streak;
    }
}
