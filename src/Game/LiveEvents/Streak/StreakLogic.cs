using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Levels won in a row, which bring birds to the next start.</summary>
public sealed partial class StreakLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Streak;

    public override bool IsDroppedByStatus => true;

    public override bool IsActive => IsStarted;

    public bool IsStarted { get; set; }
}
