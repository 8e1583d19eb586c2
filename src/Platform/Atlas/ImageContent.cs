using System.Numerics;

namespace Plumora.Platform;

/// <summary>What has to be known of an image's pixels to draw no more of it than is seen.</summary>
internal readonly record struct ImageContent(bool IsOpaque, (Vector2 Min, Vector2 Max)[]? Islands)
{
    private const int SmallestCover = 128 * 128;

    public static ImageContent Of(ReadOnlySpan<uint> pixels, PaintedImage painted, Vector2 perUnit) => new(
        pixels.Length > SmallestCover && Engine.Islands.IsOpaque(pixels, painted.Width, painted.Height),
        Engine.Islands.Find(pixels, painted.Width, painted.Height, painted.Origin, perUnit));
}
