namespace Plumora.LevelPlayer;

/// <summary>What many games of one level add up to.</summary>
public sealed class LevelReport
{
    private readonly List<TimeSpan> m_builds = [];
    private readonly List<TimeSpan> m_turns = [];
    private int m_won;
    private int m_movesLeft;
    private int m_nearWins;

    public int Played { get; private set; }

    public void AddBuild(TimeSpan time) => m_builds.Add(time);
    public void AddTurn(TimeSpan time) => m_turns.Add(time);

    public void AddResult(bool isWon, int movesLeft, int missing)
    {
        Played++;
        if (isWon)
        {
            m_won++;
            m_movesLeft += movesLeft;
        }
        else if (missing <= 2)
        {
            m_nearWins++;
        }
    }

    /// <summary>Near wins are losses that were one or two pieces short.</summary>
    public string ToString(string name, int moves)
    {
        double movesLeft = m_won == 0 ? 0 : (double)m_movesLeft / m_won;
        double turnsPerSecond = m_turns.Count / m_turns.Sum(static time => time.TotalSeconds);
        return $"{name,-28} {moves,5} {Share(m_won),6:P0} {movesLeft,6:F1} {Share(m_nearWins),6:P0} {turnsPerSecond,9:F0}"
            + $" {Median(m_turns),6:F3} ms {Median(m_builds),6:F3} ms";
    }

    private double Share(int count) => Played == 0 ? 0 : (double)count / Played;

    private static double Median(List<TimeSpan> times) => times.Order().ElementAt(times.Count / 2).TotalMilliseconds;
}
