using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Content that fits into its view can't be dragged.</summary>
public sealed class ScrollViewAutoEnable : Component
{
    public UIRect m_scrollviewRect = null!;
    public UIRect m_scrollviewContentRect = null!;
    public ScrollView m_scrollview = null!;
    public bool m_checkOnStart;

    public void CheckAutoEnable()
    {
        bool isLonger = m_scrollviewRect.Height < m_scrollviewContentRect.Height;
        if (!isLonger)
            m_scrollview.JumpToOffset(0);
        m_scrollview.Enabled = isLonger;
    }

    protected override void OnFirstRun()
    {
        if (m_checkOnStart)
            StartRoutine(CheckAfterLayout());
    }

    private IEnumerator CheckAfterLayout()
    {
        yield return Wait.EndOfFrame;
        CheckAutoEnable();
    }
}
