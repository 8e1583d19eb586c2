using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>A dot for each page; the one that is seen is full.</summary>
public sealed class PageIndicatorR700 : Component
{
    private const float DotSize = 30;

    private readonly List<Picture> m_dots = [];

    public void InitPageIndicator(int pageCount)
    {
        while (m_dots.Count < pageCount)
        {
            var dot = Object.AddPicture("Dot", "ui/chip", Kit.SoftBrown.WithAlpha(0.35f)).Sized(DotSize, DotSize);
            m_dots.Add(dot.Object.AddPicture("Full", "ui/chip", Color.FromHex("F58B3C")).Fill(-4, -4, -4, -4));
        }

        for (int i = 0; i < m_dots.Count; i++)
            m_dots[i].Object.Parent!.SetActive(i < pageCount);
        SetVisiblePage(0);
    }

    public void SetVisiblePage(int pageIndex)
    {
        for (int i = 0; i < m_dots.Count; i++)
            m_dots[i].Object.SetActive(i == pageIndex);
    }
}
