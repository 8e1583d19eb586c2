using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A sound at a place: once, or again and again with random pauses; it can wander from one side to the other.</summary>
public sealed class WrappedAudioSource : Component
{
    public string m_audioEvent = "";
    public bool m_loopWithRandomVolume;
    public float m_randomDelayMin;
    public float m_randomDelayMax;
    public float m_panSource;
    public float m_panSourceRandom;
    public bool m_movingPan;
    public double m_panMovementSeconds = 2;
    public float m_panTarget;
    public float m_panTargetRandom;

    private float m_currentPan;
    private float m_currentPanSource;
    private float m_currentPanTarget;
    private double m_currentPanElapsed;
    private bool m_quitting;
    private double m_audioTime;
    private double m_playAfter;

    private double Now => SoundSystem.Instance?.Time ?? World.Time.RealTimeExact;

    protected override void OnEnabled()
    {
        m_audioTime = Now;
        if (m_loopWithRandomVolume)
        {
            m_playAfter = NextPause();
            return;
        }

        SoundSystem.Instance?.Play(m_audioEvent, Object);
        SetUpPan();
    }

    protected override void Tick()
    {
        double passed = Now - m_audioTime;
        m_audioTime = Now;
        if (m_playAfter > 0 && (m_playAfter -= passed) <= 0)
        {
            if (Object.IsActive)
            {
                SoundSystem.Instance?.Play(m_audioEvent, Object, OnFinished);
                if (m_loopWithRandomVolume)
                    m_playAfter = NextPause();
            }

            SetUpPan();
        }

        if (m_movingPan)
        {
            m_currentPanElapsed += passed;
            MovePan();
        }
    }

    protected override void OnDisabled()
    {
        if (!m_quitting)
            AudioWrapper.Instance.StopEvent(m_audioEvent, Object);
    }

    protected override void OnApplicationQuit() => m_quitting = true;

    private void OnFinished(string name)
    {
        if (name == m_audioEvent && m_loopWithRandomVolume && Object.IsActive)
            m_playAfter = NextPause();
    }

    private float NextPause() => LookRandom.Range(m_randomDelayMin, m_randomDelayMax);

    private void SetUpPan()
    {
        m_currentPanSource = LookRandom.Range(m_panSource - m_panSourceRandom, m_panSource + m_panSourceRandom);
        m_currentPanTarget = LookRandom.Range(m_panTarget - m_panTargetRandom, m_panTarget + m_panTargetRandom);
        SoundSystem.Instance?.SetPan(m_audioEvent, m_currentPanSource, Object);
        m_currentPanElapsed = 0;
        m_currentPan = m_currentPanSource;
    }

    private void MovePan()
    {
        float t = m_panMovementSeconds <= 0 ? 0 : (float)Math.Min(1, m_currentPanElapsed / m_panMovementSeconds);
        float pan = (1 - t) * m_currentPanSource + t * m_currentPanTarget;
        if (pan == m_currentPan)
            return;
        SoundSystem.Instance?.SetPan(m_audioEvent, pan, Object);
        m_currentPan = pan;
    }
}
