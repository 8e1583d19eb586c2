using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>
/// Lets the hatchlings of a room live together: knows who is there, tells them what happens, and shares out what only one can have.
/// </summary>
public sealed partial class SimManager : SceneSingleton<SimManager, SingletonPolicyBase>
{
    /// <summary>Hatchlings find themselves around this point when the room opens.</summary>
    public static readonly Vector3 RoomCenter = new(0, 0, -12);

    /// <summary>Game seconds until an emotion can be put in the same words again.</summary>
    private const float LineMemory = 90;

    private readonly List<HatchlingBT> m_agents = [];
    private readonly Dictionary<SimSpeechItem, float> m_emotionTimes = [];

    /// <summary>In no lasting order. Some may be hidden. To be read only: as a plain list, it can be walked through without garbage.</summary>
    public List<HatchlingBT> Agents => m_agents;

    /// <summary>Whoever holds it may be sad.</summary>
    public SceneObject DepressedResource { get; set; } = null!;

    /// <summary>Whoever holds it may speak.</summary>
    public SceneObject ExtSpeechResource { get; set; } = null!;

    public SceneObject SayResource { get; set; } = null!;

    /// <summary>Where a newcomer stands.</summary>
    public SceneObject NewHatchlingPosition { get; set; } = null!;

    public bool HasNewHatchling { get; set; }

    /// <summary>Whoever was to tell may be gone or have been interrupted; nobody waits for that.</summary>
    public bool IsAnybodyTellingOfRoom => m_agents.Exists(static agent => agent.IsTellingOfRoom);

    /// <summary>The game time at which the last words have been read.</summary>
    internal float QuietFrom { get; set; }

    public SpeechBubbleData SpeechData { get; private set; } = null!;

    public PointToGoLogic PointToGoLogic { get; private set; } = null!;

    public void AddAgent(HatchlingBT agent)
    {
        if (!m_agents.Contains(agent))
            m_agents.Add(agent);
    }

    /// <summary>It goes, and leaves nothing reserved behind.</summary>
    public void RemoveAgent(HatchlingBT agent)
    {
        m_agents.Remove(agent);
        UnlockResources(agent.Object);
    }

    /// <summary>Adds all agents near a point, in their order.</summary>
    public void GetAgentsInRadius(Vector3 pos, float radius, HatchlingBT? self, List<HatchlingBT> res)
    {
        foreach (var agent in m_agents)
        {
            if (agent.IsAlive && agent != self && Vector3.DistanceSquared(agent.Transform.Position, pos) <= radius * radius)
                res.Add(agent);
        }
    }

    /// <summary>Anybody but this one; none when nobody else turns up in a few draws.</summary>
    public SceneObject? GetRandomAgent(SceneObject? self)
    {
        for (int i = 0; i < 9 && m_agents.Count > 0; i++)
        {
            var agent = m_agents[LookRandom.Next(m_agents.Count)];
            if (agent.IsAlive && agent.Object != self)
                return agent.Object;
        }

        return null;
    }

    public SimSpeechItem? GetEmotionSpeechItem(SimSpeechItem.Emotions emotion)
    {
        int index = (int)emotion;
        if (index >= 0 && index < SpeechData.m_emotionSpeech.Length)
            return SpeechData.m_emotionSpeech[index];
        Log.Error("Invalid emotions setup. Can't find emotion with index=" + index);
        return null;
    }

    /// <summary>
    /// Who is called away in the middle of a word leaves that hanging in the air: it is read before the next one speaks. Whoever may speak
    /// gives <see cref="ExtSpeechResource"/> back afterwards.
    /// </summary>
    internal bool MaySpeak(SceneObject speaker) => World.Time.Time >= QuietFrom && LockResource(speaker, ExtSpeechResource, 1);

    /// <summary>Nobody has said it for a while. Whoever asks says it now.</summary>
    internal bool IsForgotten(SimSpeechItem line)
    {
        float now = World.Time.Time;
        if (m_emotionTimes.TryGetValue(line, out float said) && now < said + LineMemory)
            return false;
        m_emotionTimes[line] = now;
        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        PointToGoLogic = Get<PointToGoLogic>()!;
        SpeechData = Get<SpeechBubbleData>()!;
        FindOutfittingPlaces();
        EventManager.ConnectFor(this, Events.RoomDataLoaded, OnRoomDataLoaded);
    }

    protected override void OnFirstRun() => ConnectEvents();
}
