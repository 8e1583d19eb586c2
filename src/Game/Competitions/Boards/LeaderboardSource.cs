using Plumora.Engine;

namespace Plumora.Game.Competitions;

/// <summary>Asks for one leaderboard, and not too often.</summary>
public abstract class LeaderboardSource(string id)
{
    private static readonly DateTime s_never = new(2010, 1, 1);

    private double m_minimumUpdateIntervalSeconds = 10;
    private DateTime m_updateTime = s_never;

    public string Id { get; } = id;

    public void SetMinimumUpdateInterval(double seconds) => m_minimumUpdateIntervalSeconds = seconds;

    public void ResetUpdateTime() => m_updateTime = s_never;

    /// <summary>Answers whether it is time to ask again, and notes that it is done.</summary>
    protected bool Begin()
    {
        var now = World.Current.Time.UtcNow;
        if ((now - m_updateTime).TotalSeconds <= m_minimumUpdateIntervalSeconds)
            return false;
        m_updateTime = now;
        return true;
    }
}
