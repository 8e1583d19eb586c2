using Plumora.Game.Player;

namespace srv;

/// <summary>One scheduled event of any kind; each kind has members of its own.</summary>
public partial class MiniEventInfo
{
    public QuestConfig.MiniEventType type;
    public long startTime;
    public long endTime;
}
