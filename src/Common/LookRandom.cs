namespace Plumora.Common;

/// <summary>Chance for everything that only changes looks, one source per thread. The board's rules draw from <see cref="GameRandom"/>.</summary>
public static class LookRandom
{
    [ThreadStatic]
    private static Random? s_random;

    private static Random Source => s_random ??= new Random();

    /// <summary>Makes the coming draws repeatable.</summary>
    public static void Seed(int seed) => s_random = new Random(seed);

    /// <summary>From 0 up to, but not including, <paramref name="bound"/>.</summary>
    public static int Next(int bound) => Source.Next(bound);

    /// <summary>From <paramref name="min"/> up to, but not including, <paramref name="max"/>.</summary>
    public static int Range(int min, int max) => Source.Next(min, max);

    public static float Range(float min, float max) => min + (max - min) * Source.NextSingle();

    /// <summary>From 0 up to, but not including, 1.</summary>
    public static float NextFloat() => Source.NextSingle();
}
