using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>
/// A small reaction that needs no code of its own: when something happens, things appear, switch, burst, move and sound.
/// </summary>
public sealed class GameEventHandler : Component, IContactListener
{
    public ExpectedGameEvent m_runOnGameEvent = new();
    public bool m_runOnAwake;
    public bool m_runOnStart;
    public bool m_runOnEnable;

    /// <summary>Lets others start it by <see cref="OnCustomTrigger"/>.</summary>
    public bool m_customTrigger;

    public TriggerParams m_runOnTriggerEnter = new();

    /// <summary>In real time.</summary>
    public float actionsDelaySec;

    public SpawnGameEventAction m_spawn = new();
    public ActivateObjectsGameEventAction m_activateObjects = new();
    public PlayParticleSystemGameEventAction m_playParticleSystem = new();
    public PlayLegacyAnimationsGameEventAction m_playAnimations = new();
    public RunCodeGameEventAction m_runCode = new();
    public string m_audioEvent = "";

    private int m_onTriggerEnterCounter;

    public void OnCustomTrigger()
    {
        if (m_customTrigger)
            RunActions();
    }

    public void RunActions()
    {
        if (actionsDelaySec > 0)
            Object.Delay(actionsDelaySec, DoRunActions).SetRealTime();
        else
            DoRunActions();
    }

    public void OnContactBegin(in Contact contact)
    {
        if (!m_runOnTriggerEnter.isEnabled || !contact.Own.IsTrigger)
            return;
        // Without repeating, the first touch counts even when it was the wrong one.
        if (m_onTriggerEnterCounter++ > 0 && !m_runOnTriggerEnter.repeat)
            return;
        string tag = m_runOnTriggerEnter.checkOtherTag;
        if (tag.Length == 0 || contact.Object.Tag == tag)
            RunActions();
    }

    protected override void OnCreate()
    {
        EventManager.ConnectFor<GameEvent>(this, HandleGameEvent);
        if (m_runOnAwake)
            RunActions();
    }

    protected override void OnFirstRun()
    {
        if (m_runOnStart)
            RunActions();
    }

    protected override void OnEnabled()
    {
        if (m_runOnEnable)
            RunActions();
    }

    protected override void OnDisabled() => Object.StopTweens();

    private void HandleGameEvent(GameEvent happened)
    {
        var expected = m_runOnGameEvent;
        if (!Enabled || happened.type != expected.m_expectedType || expected.m_checkTarget && happened.target != expected.m_expectedTarget)
            return;
        if (expected.m_printLog)
            Log.Info($"GameEvent {happened.type} target: {happened.target?.Name ?? "null"} sender: {happened.sender?.Name ?? "null"}");
        RunActions();
    }

    private void DoRunActions()
    {
        m_spawn.Run(this);
        m_activateObjects.Run(this);
        m_playParticleSystem.Run(this);
        m_playAnimations.Run(this);
        m_runCode.Run(this);
        AudioWrapper.Instance.PostEvent(m_audioEvent, Object);
    }

    public sealed class ExpectedGameEvent
    {
        public GameEventTypes m_expectedType;
        public bool m_checkTarget;
        public SceneObject? m_expectedTarget;
        public bool m_printLog;
    }

    /// <summary>When another body comes into the object's trigger.</summary>
    public sealed class TriggerParams
    {
        public bool isEnabled;
        public bool repeat = true;
        public string checkOtherTag = "";
    }
}
