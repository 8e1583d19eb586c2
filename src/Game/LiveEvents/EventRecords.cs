using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>The events of one player, and what plays them.</summary>
public sealed class EventRecords(PlayerRecords player)
{
    private static readonly Dictionary<QuestConfig.MiniEventType, EventLogic> s_kinds = Features.MakeAll<EventLogic>().ToDictionary(static kind => kind.Type);

    private readonly Dictionary<QuestConfig.MiniEventType, EventLogic> m_logics = [];

    /// <summary>All kinds that this game can play, in their fixed order. They are bound to no record.</summary>
    public static IEnumerable<EventLogic> Kinds => s_kinds.Values.OrderBy(static kind => kind.Type);

    /// <summary>As the server's last answer gave it, with what the player has done since.</summary>
    public List<MiniEventInfo> Schedule { get; set; } = [];

    /// <summary>
    /// The server ends events itself: as long as it keeps a record, what is told of it counts, also when it was done before the end and
    /// told after it. A device goes by the clock.
    /// </summary>
    public bool IsOpenByRecord { get; set; }

    /// <summary>For whoever only looks at a screen. No server knows of them, so they count before all that one tells of.</summary>
    public Dictionary<QuestConfig.MiniEventType, MiniEventInfo> MadeUp { get; } = [];

    public static EventLogic? KindOf(QuestConfig.MiniEventType type) => s_kinds.GetValueOrDefault(type);

    /// <summary>Later records of the same type never count.</summary>
    public MiniEventInfo? Find(QuestConfig.MiniEventType type)
    {
        if (MadeUp.TryGetValue(type, out var madeUp))
            return madeUp;
        foreach (var scheduled in Schedule)
        {
            if (scheduled.type == type)
                return scheduled;
        }

        return null;
    }

    /// <summary>Neither the first moment of its time nor the last one belongs to it.</summary>
    public bool IsOpen(QuestConfig.MiniEventType type) => Find(type) is { } info && IsOpen(info);

    /// <summary>Where one ends, another begins, of which only the server's next answer tells.</summary>
    public bool HasEndedWithin(TimeSpan time)
    {
        double now = (player.Now() - DateTime.UnixEpoch).TotalMilliseconds;
        foreach (var scheduled in Schedule)
        {
            if (scheduled.endTime <= now && scheduled.endTime > now - time.TotalMilliseconds)
                return true;
        }

        return false;
    }

    /// <summary>Starts over for another player.</summary>
    public void Clear()
    {
        Schedule = [];
        m_logics.Clear();
    }

    /// <summary>The server's answer takes the place of what was here.</summary>
    public void TakeOver(List<MiniEventInfo>? schedule)
    {
        Schedule = schedule ?? [];
        foreach (var dropped in m_logics.Values.Where(static logic => logic.IsDroppedByStatus).ToList())
            m_logics.Remove(dropped.Type);
    }

    /// <summary>Tells the logics of the events that run now to take back what the device knows of them.</summary>
    public void Restore()
    {
        foreach (var kind in Kinds)
            Logic(kind.Type)?.Restore();
    }

    public T? Logic<T>() where T : EventLogic, new() => (T?)Logic(KindName<T>.Type, static () => new T());

    /// <summary>None for a kind that this game doesn't know.</summary>
    public EventLogic? Logic(QuestConfig.MiniEventType type) =>
        KindOf(type) is { } kind ? Logic(type, () => (EventLogic)Activator.CreateInstance(kind.GetType())!) : null;

    /// <summary>A logic is made while its event runs, stays for the run, and always looks at the event's latest record.</summary>
    private EventLogic? Logic(QuestConfig.MiniEventType type, Func<EventLogic> make)
    {
        var logic = m_logics.GetValueOrDefault(type);
        if (Find(type) is not { } info)
            return logic;
        if (logic == null)
        {
            if (!IsOpenByRecord && !IsOpen(info))
                return null;
            m_logics[type] = logic = make();
        }

        logic.Bind(player, info);
        return logic;
    }

    private bool IsOpen(MiniEventInfo info)
    {
        // An event without an end has one beyond the calendar.
        double now = (player.Now() - DateTime.UnixEpoch).TotalMilliseconds;
        return now > info.startTime && now < info.endTime;
    }

    private static class KindName<T> where T : EventLogic, new()
    {
        public static readonly QuestConfig.MiniEventType Type = new T().Type;
    }
}
