using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Makes its object bigger for a moment. A new swell takes over from one that still runs.</summary>
public sealed class Swelling : Component
{
    private Tween? m_tween;

    public bool IsSwelling => m_tween is { IsRunning: true };

    public void Start(float scale)
    {
        m_tween?.Cancel();
        m_tween = Object.ScaleTo(scale, 0.07f).SetEase(Ease.OutQuad).OnComplete(
            () => m_tween = Object.ScaleTo(1, 0.3f).SetEase(Ease.OutBack, 1.4f));
    }

    /// <summary>For things that arrive one after the other: a swell that still runs counts for this one too.</summary>
    public void StartUnlessSwelling(float scale = 1.3f)
    {
        if (!IsSwelling)
            Start(scale);
    }
}
