using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>Makes its object bigger for a moment. A new swell takes over from one that still runs.</summary>
public sealed class Swelling : Component
{
    private Tween? m_tween;

    public void Start(float scale)
    {
        m_tween?.Cancel();
        m_tween = Object.ScaleTo(scale, 0.07f).SetEase(Ease.OutQuad).OnComplete(
            () => m_tween = Object.ScaleTo(1, 0.3f).SetEase(Ease.OutBack, 1.4f));
    }
}
