namespace Plumora.Engine;

/// <summary>The clocks of a world: game time runs under the time scale, real time and the device's clock don't.</summary>
public sealed class Clock(TimeProvider provider)
{
    private const double LongestFrame = 0.1;

    private double m_gameTime;
    private double m_realTime;
    private float m_timeScale = 1;

    /// <summary>Replaceable, so that a test can set the device's clock.</summary>
    public TimeProvider Provider { get; set; } = provider;

    /// <summary>Game seconds since the start.</summary>
    public float Time => (float)m_gameTime;

    /// <summary>Game seconds of this frame.</summary>
    public float Delta { get; private set; }

    /// <summary>Real seconds since the start.</summary>
    public float RealTime => (float)m_realTime;

    public double RealTimeExact => m_realTime;

    /// <summary>Real seconds of this frame, at most a tenth.</summary>
    public float RealDelta { get; private set; }

    public int FrameCount { get; private set; }

    /// <summary>0 (game time stands still) to 100.</summary>
    public float TimeScale
    {
        get => m_timeScale;
        set => m_timeScale = Math.Clamp(value, 0, 100);
    }

    public DateTime UtcNow => Provider.GetUtcNow().UtcDateTime;
    public DateTime LocalNow => Provider.GetLocalNow().DateTime;

    internal void Advance(double realSeconds)
    {
        m_realTime += realSeconds;
        double counted = Math.Clamp(realSeconds, 0, LongestFrame);
        RealDelta = (float)counted;
        Delta = (float)(counted * m_timeScale);
        m_gameTime += counted * m_timeScale;
        FrameCount++;
    }
}
