namespace Plumora.Game.Framework;

/// <summary>Smooth chance: near places have near values.</summary>
public static class PerlinNoise
{
    /// <summary>Between 0 and 1; one half at whole numbers.</summary>
    public static float At(float x, float y)
    {
        int left = (int)MathF.Floor(x), bottom = (int)MathF.Floor(y);
        float u = x - left, v = y - bottom;
        float low = float.Lerp(Slope(left, bottom, u, v), Slope(left + 1, bottom, u - 1, v), Fade(u));
        float high = float.Lerp(Slope(left, bottom + 1, u, v - 1), Slope(left + 1, bottom + 1, u - 1, v - 1), Fade(u));
        return Math.Clamp(0.5f + float.Lerp(low, high, Fade(v)) * 0.5f, 0, 1);
    }

    private static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    /// <summary>Each corner leans its own way, chosen by a hash of its place.</summary>
    private static float Slope(int cornerX, int cornerY, float x, float y)
    {
        uint hash = unchecked((uint)cornerX * 374761393u + (uint)cornerY * 668265263u);
        hash = unchecked((hash ^ hash >> 13) * 1274126177u);
        return ((hash >> 16) & 7) switch
        {
            0 => x + y,
            1 => x - y,
            2 => -x + y,
            3 => -x - y,
            4 => x * 1.4f,
            5 => x * -1.4f,
            6 => x + y * 0.5f,
            _ => -x + y * 0.5f,
        };
    }
}
