using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What one kind of event does with its record. It also runs on the server's threads, for a player of theirs.</summary>
public abstract class EventLogic
{
    public MiniEventInfo Info { get; private set; } = null!;

    protected PlayerRecords Player { get; private set; } = null!;

    internal void Bind(PlayerRecords player, MiniEventInfo info) => (Player, Info) = (player, info);
}

/// <summary>Says which of the scheduled events a logic belongs to.</summary>
public interface IEventLogic
{
    static abstract QuestConfig.MiniEventType Type { get; }
}
