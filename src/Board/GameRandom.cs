namespace Plumora.Board;

/// <summary>
/// The only source of chance in a level: a 48-bit linear congruential generator. Replays depend on every
/// bit of it, so its sequence never changes.
/// </summary>
public sealed class GameRandom
{
    private const ulong Multiplier = 0x5DEECE66D;
    private const ulong Addend = 0xB;
    private const ulong Mask = (1UL << 48) - 1;

    // So many steps in a row are one step with other numbers.
    private static readonly (ulong Multiplier, ulong Addend)[] s_jumps = CreateJumps(128);

    private ulong m_seed;
    private long m_startSeed;
    private int m_nextCounter;
    private int m_setSeedCounter;

    public GameRandom(long seed)
    {
        SetSeed(seed);
    }

    public int NextDebugCounter => m_nextCounter;
    public int SetSeedDebugCounter => m_setSeedCounter;

    public void SetSeed(long seed)
    {
        m_seed = ((ulong)seed & Mask) ^ Multiplier;
        m_startSeed = seed;
        m_setSeedCounter++;
    }

    public long GetSeed() => (long)m_seed;
    public long GetStartSeed() => m_startSeed;

    public int Next(int bits)
    {
        m_seed = unchecked(m_seed * Multiplier + Addend) & Mask;
        return unchecked((int)(m_seed >> (48 - bits)));
    }

    public int NextInt()
    {
        m_nextCounter++;
        return Next(32);
    }

    /// <summary>As good as so many calls of <see cref="NextInt()"/>, for draws whose numbers nobody needs.</summary>
    public void SkipInts(int count)
    {
        m_nextCounter += count;
        while (count > 0)
        {
            int step = Math.Min(count, s_jumps.Length - 1);
            m_seed = unchecked(m_seed * s_jumps[step].Multiplier + s_jumps[step].Addend) & Mask;
            count -= step;
        }
    }

    /// <summary>From 0 up to, but not including, <paramref name="n"/>, each value equally likely.</summary>
    public int NextInt(int n)
    {
        if (n < 1)
        {
            throw new ArgumentException("n must be positive");
        }

        m_nextCounter++;
        if ((n & (n - 1)) == 0)
        {
            return (int)((long)n * Next(31) >> 31);
        }

        while (true)
        {
            int drawn = Next(31);
            int result = drawn % n;
            // Negative after wrapping: the draw fell into the last, incomplete block of the range.
            if (unchecked(drawn - result + (n - 1)) >= 0)
            {
                return result;
            }
        }
    }

    public long NextLong()
    {
        m_nextCounter++;
        long high = Next(32);
        return unchecked((high << 32) + Next(32));
    }

    private static (ulong Multiplier, ulong Addend)[] CreateJumps(int count)
    {
        var jumps = new (ulong Multiplier, ulong Addend)[count];
        jumps[0] = (1, 0);
        for (int i = 1; i < count; i++)
        {
            jumps[i] = unchecked((jumps[i - 1].Multiplier * Multiplier, jumps[i - 1].Addend * Multiplier + Addend));
        }

        return jumps;
    }
}
