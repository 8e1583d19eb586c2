using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class BingoLogic : EventLogic, IEventLogic
{
    public static QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Bingo;

    /// <summary>Milliseconds since 1970.</summary>
    public long EndTime => Info.endTime;
}
