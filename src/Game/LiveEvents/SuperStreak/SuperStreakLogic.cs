using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>A row of won levels that climbs from milestone to milestone.</summary>
public sealed partial class SuperStreakLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.SuperStreak;

    public override bool IsDroppedByStatus => true;

    public override bool IsActive => IsStarted;

    public bool IsStarted { get; set; }
}
