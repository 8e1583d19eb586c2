using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>The events of one player, and what plays them.</summary>
public sealed class EventRecords(PlayerRecords player)
{
    private readonly Dictionary<Type, EventLogic> m_logics = [];

    /// <summary>As the server's last answer gave it, with what the player has done since.</summary>
    public List<MiniEventInfo> Schedule { get; set; } = [];

    /// <summary>Starts over for another player.</summary>
    public void Clear()
    {
        Schedule = [];
        m_logics.Clear();
    }

    /// <summary>A logic is made while its event runs, stays for the run, and always looks at the event's latest record.</summary>
    public T? Logic<T>() where T : EventLogic, IEventLogic, new()
    {
        var info = Schedule.Find(static scheduled => scheduled.type == T.Type);
        var logic = m_logics.GetValueOrDefault(typeof(T)) as T;
        if (info == null)
            return logic;
        if (logic == null)
        {
            long now = new DateTimeOffset(player.Now()).ToUnixTimeMilliseconds();
            if (now < info.startTime || now >= info.endTime)
                return null;
            m_logics[typeof(T)] = logic = new T();
        }

        logic.Bind(player, info);
        return logic;
    }
}
