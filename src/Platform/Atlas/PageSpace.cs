namespace Plumora.Platform;

/// <summary>
/// Finds room for images of all sizes on a page, a pixel apart: a drawing may reach into the air around it, and what lies right beside it
/// would show that at its edge. Each hangs below those above it, wherever it ends highest; only the lower edge of all is remembered, as
/// steps from left to right.
/// </summary>
public sealed class PageSpace(int width, int height, int top)
{
    private readonly List<Step> m_steps = [new Step(0, top, width)];

    /// <summary>Pixels below the edge.</summary>
    public int Left => m_steps.Sum(step => step.Width * (height - step.Y));

    public (int X, int Y)? Take(int takenWidth, int takenHeight)
    {
        takenWidth++;
        takenHeight++;
        int best = -1, bestY = 0, bestWidth = 0;
        for (int i = 0; i < m_steps.Count && m_steps[i].X + takenWidth <= width; i++)
        {
            int y = FindTop(i, takenWidth);
            // Of two places as high, the narrower one is harder to fill otherwise.
            if (y + takenHeight <= height && (best < 0 || y < bestY || y == bestY && m_steps[i].Width < bestWidth))
                (best, bestY, bestWidth) = (i, y, m_steps[i].Width);
        }

        if (best < 0)
            return null;
        int x = m_steps[best].X;
        Hang(best, new Step(x, bestY + takenHeight, takenWidth));
        return (x, bestY);
    }

    private int FindTop(int first, int takenWidth)
    {
        int y = 0, end = m_steps[first].X + takenWidth;
        for (int i = first; i < m_steps.Count && m_steps[i].X < end; i++)
            y = Math.Max(y, m_steps[i].Y);
        return y;
    }

    private void Hang(int at, Step hung)
    {
        int end = hung.X + hung.Width;
        while (at < m_steps.Count && m_steps[at].X + m_steps[at].Width <= end)
            m_steps.RemoveAt(at);
        if (at < m_steps.Count && m_steps[at] is var cut && cut.X < end)
            m_steps[at] = new Step(end, cut.Y, cut.X + cut.Width - end);
        m_steps.Insert(at, hung);
    }

    private readonly record struct Step(int X, int Y, int Width);
}
