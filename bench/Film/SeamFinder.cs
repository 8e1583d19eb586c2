using Plumora.Engine;

namespace Plumora.Bench;

/// <summary>Compares frames of which only the changed parts were painted with the same frames painted whole.</summary>
internal sealed class SeamFinder
{
    private const int MostShown = 12;

    // A picture that is cut elsewhere has its colours rounded differently, and each of several lights over each other adds to that.
    private const int Rounding = 12;

    private int m_frames;
    private int m_wrongFrames;
    private int m_wrongPixels;
    private int m_greatest;

    public bool HasFound => m_wrongFrames > 0;

    /// <summary>Answers both pictures when they differ.</summary>
    public PixelImage[] Look(PixelImage frame, PixelImage whole)
    {
        m_frames++;
        int wrong = 0;
        bool[] differs = new bool[frame.Pixels.Length];
        for (int i = 0; i < differs.Length; i++)
        {
            int difference = 0;
            for (int part = 0; part < 24; part += 8)
                difference = Math.Max(difference, Math.Abs((int)(frame.Pixels[i] >> part & 255) - (int)(whole.Pixels[i] >> part & 255)));
            differs[i] = difference > Rounding;
            // A corner in the very middle of a pixel may fall to either side of it; whatever is painted wrong is larger.
            wrong += differs[i] && (i > 0 && differs[i - 1] || i >= frame.Width && differs[i - frame.Width]) ? 1 : 0;
            m_greatest = Math.Max(m_greatest, difference);
        }

        if (wrong == 0)
            return [];
        m_wrongPixels = Math.Max(m_wrongPixels, wrong);
        return ++m_wrongFrames > MostShown ? [] : [frame, whole];
    }

    public void Tell() => Console.WriteLine(
        $"{m_wrongFrames} of {m_frames} frames differ, in {m_wrongPixels} pixels at most, by up to {m_greatest} of 255");
}
