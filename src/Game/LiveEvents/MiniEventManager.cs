using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>The events that run for a while. Without the game's server none does.</summary>
public sealed partial class MiniEventManager : SceneSingleton<MiniEventManager, SingletonPolicyDontDestroy>
{
    private readonly Dictionary<QuestConfig.MiniEventType, EventLogic> m_logics = [];
    private List<MiniEventInfo> m_events = [];

    public DreamLogic? DreamLogic => Logic(QuestConfig.MiniEventType.Tower, info => new DreamLogic(info));
    public RaidLogic? RaidLogic => Logic(QuestConfig.MiniEventType.RaidEvent, info => new RaidLogic(info));
    public TreasureHuntLogic? TreasureHuntLogic => Logic(QuestConfig.MiniEventType.TreasureHunt, info => new TreasureHuntLogic(info));
    public ColorPartyLogic? ColorPartyLogic => Logic(QuestConfig.MiniEventType.ColorParty, info => new ColorPartyLogic(info));
    public PiggyBankLogic? PiggyBankLogic => Logic(QuestConfig.MiniEventType.PiggyBank, info => new PiggyBankLogic(info));
    public MicroMissionLogic? MicroMissionLogic => Logic(QuestConfig.MiniEventType.MicroMission, info => new MicroMissionLogic(info));

    /// <summary>Starts over for the current user; events come with the server's next answer.</summary>
    public void Load()
    {
        m_events = [];
        m_logics.Clear();
    }

    public void UpdateFromData(PlayerStatusResponse status) => m_events = status.events;

    /// <summary>A logic is made while its event runs, stays for the run, and always looks at the event's latest record.</summary>
    private T? Logic<T>(QuestConfig.MiniEventType type, Func<MiniEventInfo, T> make) where T : EventLogic
    {
        var info = m_events.Find(scheduled => scheduled.type == type);
        var logic = m_logics.GetValueOrDefault(type) as T;
        if (info == null)
            return logic;
        if (logic != null)
        {
            logic.Info = info;
            return logic;
        }

        long now = new DateTimeOffset(GameProgress.Instance?.ServerUtcNow ?? World.Time.UtcNow).ToUnixTimeMilliseconds();
        if (now < info.startTime || now >= info.endTime)
            return null;
        m_logics[type] = logic = make(info);
        return logic;
    }
}
