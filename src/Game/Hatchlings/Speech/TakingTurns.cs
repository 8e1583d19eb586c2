using Plumora.Board;

namespace Plumora.Game.Hatchlings;

/// <summary>Draws things by chance, but none comes again before all others had their turn.</summary>
public sealed class TakingTurns
{
    private readonly HashSet<object> m_had = [];
    private object? m_last;

    public T? Draw<T>(IEnumerable<T> from) where T : class
    {
        var all = from as IReadOnlyList<T> ?? [.. from];
        if (all.Count == 0)
            return null;
        if (DrawNew(all) is not { } drawn)
        {
            foreach (var one in all)
            {
                if (one != m_last || all.Count == 1)
                    m_had.Remove(one);
            }

            drawn = DrawNew(all) ?? all[0];
        }

        m_had.Add(drawn);
        m_last = drawn;
        return drawn;
    }

    private T? DrawNew<T>(IReadOnlyList<T> all) where T : class
    {
        T? drawn = null;
        int count = 0;
        foreach (var one in all)
        {
            if (!m_had.Contains(one) && LookRandom.Next(++count) == 0)
                drawn = one;
        }

        return drawn;
    }
}
