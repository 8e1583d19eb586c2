using System.Numerics;

namespace Plumora.Engine;

/// <summary>Finds the areas of a large image that hold something, as few upright rectangles.</summary>
internal static class Islands
{
    private const int Cell = 32;
    private const int SmallestImage = 160 * 160;
    private const float WorthIt = 0.75f;

    /// <summary>How many pixels at its sides may be soft in an image that hides what lies behind it.</summary>
    public const int Air = 2;

    /// <summary>Areas in units around the image's origin, or none when the image is small or mostly filled.</summary>
    public static (Vector2 Min, Vector2 Max)[]? Find(ReadOnlySpan<uint> pixels, int width, int height, Vector2 origin, Vector2 perUnit)
    {
        if (width * height < SmallestImage)
            return null;
        var open = new List<(int Left, int Right, int Top, int Bottom)>();
        var found = new List<(int Left, int Right, int Top, int Bottom)>();
        for (int top = 0; top < height; top += Cell)
        {
            int bottom = Math.Min(top + Cell, height);
            var row = FindInRow(pixels, width, top, bottom);
            // An area goes on downwards where the next row is filled from the same left to the same right.
            for (int i = open.Count - 1; i >= 0; i--)
            {
                var area = open[i];
                int next = row.FindIndex(run => run.Left == area.Left && run.Right == area.Right);
                if (next < 0)
                {
                    found.Add(area);
                    open.RemoveAt(i);
                }
                else
                {
                    open[i] = area with { Bottom = bottom };
                    row.RemoveAt(next);
                }
            }

            foreach (var (left, right) in row)
                open.Add((left, right, top, bottom));
        }

        found.AddRange(open);
        long filled = found.Sum(area => (long)(area.Right - area.Left) * (area.Bottom - area.Top));
        if (filled > (long)(WorthIt * width * height))
            return null;
        return found.ConvertAll(area => (
            new Vector2(area.Left - origin.X, origin.Y - area.Bottom) / perUnit,
            new Vector2(area.Right - origin.X, origin.Y - area.Top) / perUnit)).ToArray();
    }

    /// <summary>Whether nothing is seen through an image, but for the air around it.</summary>
    public static bool IsOpaque(ReadOnlySpan<uint> pixels, int width, int height)
    {
        for (int y = Air; y < height - Air; y++)
        {
            if (pixels.Slice(y * width + Air, width - 2 * Air).ContainsAnyInRange(0u, 0xFEFFFFFFu))
                return false;
        }

        return true;
    }

    private static List<(int Left, int Right)> FindInRow(ReadOnlySpan<uint> pixels, int width, int top, int bottom)
    {
        var runs = new List<(int Left, int Right)>();
        for (int left = 0; left < width; left += Cell)
        {
            int right = Math.Min(left + Cell, width);
            if (IsEmpty(pixels, width, left, right, top, bottom))
                continue;
            if (runs.Count > 0 && runs[^1].Right == left)
                runs[^1] = (runs[^1].Left, right);
            else
                runs.Add((left, right));
        }

        return runs;
    }

    private static bool IsEmpty(ReadOnlySpan<uint> pixels, int width, int left, int right, int top, int bottom)
    {
        // Soft edges reach a pixel further when the image is drawn between the screen's pixels.
        left = Math.Max(0, left - 1);
        right = Math.Min(width, right + 1);
        for (int y = Math.Max(0, top - 1); y < Math.Min(pixels.Length / width, bottom + 1); y++)
        {
            if (pixels.Slice(y * width + left, right - left).ContainsAnyExcept(0u))
                return false;
        }

        return true;
    }
}
