using Plumora.Engine;

namespace Plumora.Bench;

/// <summary>
/// Finds what is seen for a single frame: a place that looks the same before and after, but not in between. Whatever flies by does
/// that too, but then a neighbouring place does so in the next frame.
/// </summary>
internal sealed class FlashFinder
{
    private const int Side = 16, Step = 2;
    private const int Same = 18, Other = 70;
    private const float ShareOfPlace = 0.4f;
    private const int FewestPlaces = 2;

    private readonly List<PixelImage> m_frames = [];
    private PixelImage[]? m_suspect;
    private int m_placesBefore;

    /// <summary>Takes the next frame, and answers the three around a flash once it is sure.</summary>
    public PixelImage[]? Look(PixelImage frame)
    {
        m_frames.Add(frame);
        if (m_frames.Count < 3)
            return null;
        int places = CountPlaces(m_frames[0], m_frames[1], m_frames[2]);
        var found = places == 0 ? m_suspect : null;
        m_suspect = places >= FewestPlaces && m_placesBefore == 0 ? [.. m_frames] : null;
        m_placesBefore = places;
        m_frames.RemoveAt(0);
        return found;
    }

    private static int CountPlaces(PixelImage before, PixelImage shown, PixelImage after)
    {
        int places = 0;
        for (int y = 0; y + Side <= shown.Height; y += Side)
        {
            for (int x = 0; x + Side <= shown.Width; x += Side)
                places += HasFlashed(before, shown, after, y * shown.Width + x) ? 1 : 0;
        }

        return places;
    }

    private static bool HasFlashed(PixelImage before, PixelImage shown, PixelImage after, int corner)
    {
        int flashed = 0;
        for (int y = 0; y < Side; y += Step)
        {
            for (int x = 0; x < Side; x += Step)
            {
                int at = corner + y * shown.Width + x;
                uint one = before.Pixels[at], other = after.Pixels[at];
                if (Difference(one, other) < Same && Difference(one, shown.Pixels[at]) > Other)
                    flashed++;
            }
        }

        return flashed > ShareOfPlace * (Side / Step) * (Side / Step);
    }

    private static int Difference(uint one, uint other)
    {
        int sum = 0;
        for (int part = 0; part < 24; part += 8)
            sum += Math.Abs((int)(one >> part & 255) - (int)(other >> part & 255));
        return sum;
    }
}
