using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A wait in real time that can be waited on again and again; the first one counts from its making.</summary>
public sealed class WaitForSecondsRealtime(float seconds) : IWait
{
    private readonly float m_deltaTime = seconds;
    private double m_waitTime = World.Current.Time.RealTimeExact + seconds;
    private bool m_wasReset;

    public bool KeepWaiting
    {
        get
        {
            double now = World.Current.Time.RealTimeExact;
            if (m_wasReset)
            {
                m_waitTime = now + m_deltaTime;
                m_wasReset = false;
            }

            if (now >= m_waitTime)
                m_wasReset = true;
            return now < m_waitTime;
        }
    }
}
