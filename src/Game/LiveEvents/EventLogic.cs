using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What one kind of event does with its record. It also runs on the server's threads, for a player of theirs.</summary>
public abstract class EventLogic
{
    /// <summary>Which of the scheduled events it belongs to.</summary>
    public abstract QuestConfig.MiniEventType Type { get; }

    public MiniEventInfo Info { get; private set; } = null!;

    /// <summary>Starts anew with each of the server's answers; others stay for the run.</summary>
    public virtual bool IsDroppedByStatus => false;

    /// <summary>The player has begun it. What only waits is ready.</summary>
    public virtual bool IsActive => false;

    /// <summary>An event has one logic on a device and one in each visit at the server.</summary>
    protected PlayerRecords Player { get; private set; } = null!;

    /// <summary>When the countdowns of a record end. Asked of a logic that is bound to none.</summary>
    public virtual long GetEndTime(MiniEventInfo info) => info.endTime;

    /// <summary>For whoever only looks at a screen: an event of this kind runs, with content of its own. Asked of a logic that is bound to none.</summary>
    public virtual void MakeUp() => MadeUpEvents.Run(new MiniEventInfo { type = Type });

    /// <summary>
    /// On the device only: a record came with the server's answer, or was read from what is stored. Takes back what the device knows of
    /// this very event, and begins anew where it is another one.
    /// </summary>
    public virtual void Restore()
    {
    }

    /// <summary>A countdown to the end of this kind of event has run out on a screen.</summary>
    public virtual void OnCountdownEnd()
    {
    }

    internal void Bind(PlayerRecords player, MiniEventInfo info)
    {
        (Player, Info) = (player, info);
        OnBound();
    }

    /// <summary>Each time it is asked for: the record may be another one by now.</summary>
    protected virtual void OnBound()
    {
    }
}
