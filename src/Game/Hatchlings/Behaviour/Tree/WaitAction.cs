/*
 * Adds up the frame times since it began and succeeds once they reach the duration.
 */
using Plumora.Engine;

namespace GameBT;

/// <summary>Waits some seconds of game time.</summary>
public sealed class WaitAction : BTAction
{
    /// <summary>
    /// Below 0, the duration is drawn from m_waitMin and m_waitMax instead.
    /// </summary>
    private readonly float m_waitDuration;
    private readonly float m_waitMin;
    private readonly float m_waitMax;
    private float m_duration;
    private float m_time;

    public WaitAction(string name, float waitDuration) : base(name) => m_waitDuration = waitDuration;

    /// <summary>The duration is drawn at the first run and stays.</summary>
    public WaitAction(string name, float waitMin, float waitMax) : this(name, -1) => (m_waitMin, m_waitMax) = (waitMin, waitMax);

    public void SetDuration(float duration) => m_duration = duration;

    protected override void OnInitialize()
    {
        // Comes first, as onInitialize may call SetDuration.
        base.OnInitialize();
        // A duration above 0 is kept for later runs.
        if (m_duration <= 0)
            m_duration = m_waitDuration < 0 ? LookRandom.Range(m_waitMin, m_waitMax) : m_waitDuration;
        m_time = 0;
    }

    protected override Status Update()
    {
        // The first tick counts its frame time too.
        m_time += World.Current.Time.Delta;
        return m_duration <= m_time ? Status.Success : Status.Running;
    }
}
