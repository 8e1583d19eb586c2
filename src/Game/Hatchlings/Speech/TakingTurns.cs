namespace Plumora.Game.Hatchlings;

/// <summary>Draws things by chance, but none comes again before all others had their turn. It knows them by their names.</summary>
public sealed class TakingTurns
{
    /// <summary>When each was drawn.</summary>
    private readonly Dictionary<string, int> m_had = [];

    private int m_count;

    public T? Draw<T>(IEnumerable<T> from, Func<T, string> nameOf) where T : class
    {
        var all = from as IReadOnlyList<T> ?? [.. from];
        if (all.Count == 0)
            return null;
        if (DrawNew(all, nameOf) is not { } drawn)
        {
            var last = all.MaxBy(one => m_had[nameOf(one)])!;
            foreach (var one in all)
            {
                if (one != last || all.Count == 1)
                    m_had.Remove(nameOf(one));
            }

            drawn = DrawNew(all, nameOf)!;
        }

        m_had[nameOf(drawn)] = m_count++;
        return drawn;
    }

    private T? DrawNew<T>(IReadOnlyList<T> all, Func<T, string> nameOf) where T : class
    {
        T? drawn = null;
        int count = 0;
        foreach (var one in all)
        {
            if (!m_had.ContainsKey(nameOf(one)) && LookRandom.Next(++count) == 0)
                drawn = one;
        }

        return drawn;
    }
}
