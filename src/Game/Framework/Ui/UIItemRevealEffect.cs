using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>An entry of a list unfolds when it is first shown, and pushes the others apart as it grows.</summary>
public sealed class UIItemRevealEffect : Component
{
    private const float FoldedHeight = 0.1f;

    public Ease m_tweenType = Ease.InCirc;
    public float m_time = 0.3f;
    public Vector3 m_scaleAtEnd = Vector3.One;

    private LayoutElement? m_layoutElement;
    private float m_height;

    protected override void OnFirstRun()
    {
        Transform.LocalScale = new Vector3(1, FoldedHeight, 1);
        Object.ScaleTo(m_scaleAtEnd, m_time).SetEase(m_tweenType);
        m_layoutElement = Get<LayoutElement>();
        m_height = Rect.Height;
    }

    protected override void Tick()
    {
        float height = m_height * Transform.LocalScale.Y;
        if (m_layoutElement != null && Rect.Height != height)
            Rect.Size = Rect.Size with { Y = height };
    }
}
