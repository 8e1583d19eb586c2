using Plumora.Backend.Players;

namespace Plumora.Backend.Events;

/// <summary>Boards of the saga for the roads of events, where they begin differently each time and bring no lesson.</summary>
internal static class SagaBoards
{
    /// <summary>The game's archive has them a second time under this.</summary>
    private const string Prefix = "x_";

    /// <summary>
    /// So many different ones between two levels of the saga, counted from 1, the easier ones first. When there are too few, they come
    /// again.
    /// </summary>
    public static string[] Draw(Visit visit, int count, int first, int last, params string[] except)
    {
        var levels = visit.Settings.Levels;
        last = Math.Min(last, levels.LocalLevelsCount);
        int[] fitting = [.. Enumerable.Range(first, Math.Max(last - first + 1, 0)).Where(level => !except.Contains(levels.GetSagaLevelName(level - 1)))];
        if (fitting.Length == 0)
            return [];
        var drawn = new List<int>();
        while (drawn.Count < count)
        {
            visit.Chance.Shuffle(fitting);
            drawn.AddRange(fitting.Take(count - drawn.Count));
        }

        drawn.Sort();
        return [.. drawn.Select(level => Prefix + levels.GetSagaLevelName(level - 1))];
    }
}
