using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>Pages side by side, of which one is seen. A dot for each shows where the reader is.</summary>
public sealed class HorizontalScrollSnap : Component
{
    private const float TurnSeconds = 0.45f;

    private readonly List<Picture> m_dots = [];
    private ScrollView m_view = null!;
    private SceneObject m_buttonNext = null!;
    private int m_count;
    private int m_shown = -1;

    /// <summary>As many as the content has by now.</summary>
    public void Initialise(ScrollView view, SceneObject buttonNext, IReadOnlyList<Picture> dots)
    {
        (m_view, m_buttonNext, m_count) = (view, buttonNext, dots.Count);
        m_dots.AddRange(dots);
    }

    /// <summary>Back to the first page, at once.</summary>
    public void Reset()
    {
        m_view.JumpToOffset(0);
        m_shown = -1;
        ShowPlace();
    }

    public void Next() => m_view.ScrollToOffset((m_view.Page + 1) * m_view.PageSize, TurnSeconds);

    protected override void Tick() => ShowPlace();

    private void ShowPlace()
    {
        int page = Math.Clamp(m_view.Page, 0, Math.Max(m_count - 1, 0));
        if (page == m_shown)
            return;
        m_shown = page;
        m_buttonNext.SetActive(page < m_count - 1);
        for (int i = 0; i < m_dots.Count; i++)
        {
            m_dots[i].Color = Kit.Brown.WithAlpha(i == page ? 1 : 0.3f);
            m_dots[i].Transform.LocalScale = new Vector3(i == page ? 1.25f : 1);
        }
    }
}
