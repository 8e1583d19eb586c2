using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class BingoLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Bingo;

    public override bool IsDroppedByStatus => true;

    /// <summary>Milliseconds since 1970.</summary>
    public long EndTime => Info.endTime;
}
