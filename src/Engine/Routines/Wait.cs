namespace Plumora.Engine;

/// <summary>What a routine can yield besides null (the next frame), another routine or an iterator: asked once a frame.</summary>
public interface IWait
{
    bool KeepWaiting { get; }
}

public static class Wait
{
    /// <summary>After layout and drawing of this frame.</summary>
    public static readonly object EndOfFrame = new();

    public static IWait Seconds(float seconds) => new GameSeconds(World.Current.Time, seconds);

    public static IWait RealSeconds(float seconds) => new RealSecondsWait(World.Current.Time, seconds);

    public static IWait Until(Func<bool> test) => new Test(test);

    /// <summary>Until the test holds or the real seconds are over, which is logged under the name.</summary>
    public static IWait UntilOrTimeout(Func<bool> test, float realSeconds, string name) =>
        new Limited(World.Current.Time, test, realSeconds, name);

    private sealed class GameSeconds(Clock clock, float seconds) : IWait
    {
        private float m_left = seconds;
        private int m_frame = clock.FrameCount;

        public bool KeepWaiting
        {
            get
            {
                if (m_frame != clock.FrameCount)
                    m_left -= clock.Delta;
                m_frame = clock.FrameCount;
                return m_left > 1e-5f;
            }
        }
    }

    private sealed class RealSecondsWait(Clock clock, float seconds) : IWait
    {
        private readonly double m_end = clock.RealTimeExact + seconds - 1e-5;

        public bool KeepWaiting => clock.RealTimeExact < m_end;
    }

    private sealed class Test(Func<bool> test) : IWait
    {
        public bool KeepWaiting => !test();
    }

    private sealed class Limited(Clock clock, Func<bool> test, float seconds, string name) : IWait
    {
        private readonly double m_end = clock.RealTimeExact + seconds;

        public bool KeepWaiting
        {
            get
            {
                if (test())
                    return false;
                if (clock.RealTimeExact < m_end)
                    return true;
                Log.Warning($"Wait :: {name} took longer than {seconds} s, going on");
                return false;
            }
        }
    }
}
