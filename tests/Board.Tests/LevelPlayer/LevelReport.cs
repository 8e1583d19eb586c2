using System.Globalization;

namespace Plumora.Board;

/// <summary>What many games of one level add up to.</summary>
public sealed class LevelReport
{
    private readonly List<TimeSpan> m_builds = [];
    private readonly List<TimeSpan> m_turns = [];
    private readonly List<int> m_movesUsed = [];
    private int m_movesLeft;
    private int m_nearWins;
    private int m_dead;

    public static string Heading =>
        $"{"level",-20} {"moves",5} {"won",5} {"left",5} {"near",5} {"dead",5}  {"first",5} {"33%",4} {"60%",4} {"75%",4} {"90%",4} {"98%",4} {"turns/s",8} {"median",8} {"build",8}";

    public int Played { get; private set; }
    public IReadOnlyList<int> MovesUsed => m_movesUsed;
    public int Won => m_movesUsed.Count;

    public void AddBuild(TimeSpan time) => m_builds.Add(time);
    public void AddTurn(TimeSpan time) => m_turns.Add(time);

    public void AddResult(bool isWon, int movesUsed, int movesLeft, int missing)
    {
        Played++;
        if (isWon)
        {
            m_movesUsed.Add(movesUsed);
            m_movesLeft += movesLeft;
        }
        else if (movesLeft > 0)
        {
            m_dead++;
        }
        else if (missing <= 2)
        {
            m_nearWins++;
        }
    }

    /// <summary>The moves that so many of all games needed; none when fewer were won.</summary>
    public int? MovesFor(double share)
    {
        int index = Math.Max(0, (int)Math.Ceiling(share * Played) - 1);
        return index < Won ? m_movesUsed.Order().ElementAt(index) : null;
    }

    /// <summary>
    /// Near wins are losses that were one or two pieces short, dead ones ended with moves left. The shares at the end are
    /// the moves that so many of all games needed, so that one run with many moves tells how many a level should have.
    /// </summary>
    public string ToString(string name, int moves)
    {
        double movesLeft = Won == 0 ? 0 : (double)m_movesLeft / Won;
        double turnsPerSecond = m_turns.Count / m_turns.Sum(static time => time.TotalSeconds);
        return $"{name,-20} {moves,5} {Share(Won),5:P0} {movesLeft,5:F1} {Share(m_nearWins),5:P0} {Share(m_dead),5:P0}  {Needed(0),5}"
            + $" {Needed(0.33),4} {Needed(0.6),4} {Needed(0.75),4} {Needed(0.9),4} {Needed(0.98),4}"
            + $" {turnsPerSecond,8:F0} {Median(m_turns),5:F3} ms {Median(m_builds),5:F3} ms";
    }

    private string Needed(double share) => MovesFor(share)?.ToString(CultureInfo.InvariantCulture) ?? "-";

    private double Share(int count) => Played == 0 ? 0 : (double)count / Played;

    private static double Median(List<TimeSpan> times) => times.Count == 0 ? 0 : times.Order().ElementAt(times.Count / 2).TotalMilliseconds;
}
