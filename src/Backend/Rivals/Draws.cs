namespace Plumora.Backend.Rivals;

/// <summary>A row of numbers that follows from where it begins and from nothing else, so every look at a board gives the same answer.</summary>
public struct Draws(ulong seed)
{
    private const ulong Step = 0x9E3779B97F4A7C15;

    private ulong m_state = seed;

    /// <summary>Named after a board, a seat, a day: whatever tells it apart from all others.</summary>
    public static Draws For(string name, long number = 0, long other = 0)
    {
        ulong seed = 14695981039346656037;
        foreach (char letter in name)
            seed = unchecked((seed ^ letter) * 1099511628211);
        var draws = new Draws(unchecked(seed + (ulong)number * Step));
        return new Draws(draws.Next() ^ unchecked((ulong)other * 0xD6E8FEB86659FD93));
    }

    public ulong Next()
    {
        unchecked
        {
            m_state += Step;
            ulong mixed = (m_state ^ (m_state >> 30)) * 0xBF58476D1CE4E5B9;
            mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
            return mixed ^ (mixed >> 31);
        }
    }

    /// <summary>From 0 up to, but not including, this number.</summary>
    public int Next(int count) => (int)(Next() % (ulong)count);

    /// <summary>From 0 up to, but not including, 1.</summary>
    public double NextShare() => (Next() >> 11) * (1.0 / (1UL << 53));

    public double Between(double least, double most) => least + NextShare() * (most - least);

    /// <summary>Around 0, as far as this on average.</summary>
    public double NextNormal(double spread) =>
        spread * Math.Sqrt(-2 * Math.Log(1 - NextShare())) * Math.Cos(2 * Math.PI * NextShare());
}
