using Plumora.Board;

namespace Plumora.Game.Hatchlings;

/// <summary>Draws things by chance, but none comes again before all others had their turn.</summary>
public sealed class TakingTurns
{
    /// <summary>When each was drawn.</summary>
    private readonly Dictionary<object, int> m_had = [];

    private int m_count;

    public T? Draw<T>(IEnumerable<T> from) where T : class
    {
        var all = from as IReadOnlyList<T> ?? [.. from];
        if (all.Count == 0)
            return null;
        if (DrawNew(all) is not { } drawn)
        {
            var last = all.MaxBy(one => m_had[one])!;
            foreach (var one in all)
            {
                if (one != last || all.Count == 1)
                    m_had.Remove(one);
            }

            drawn = DrawNew(all)!;
        }

        m_had[drawn] = m_count++;
        return drawn;
    }

    private T? DrawNew<T>(IReadOnlyList<T> all) where T : class
    {
        T? drawn = null;
        int count = 0;
        foreach (var one in all)
        {
            if (!m_had.ContainsKey(one) && LookRandom.Next(++count) == 0)
                drawn = one;
        }

        return drawn;
    }
}
