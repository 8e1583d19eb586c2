using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Water runs: a picture that repeats moves on along a curve, over and over.</summary>
public sealed class WaterScrollingUVs : Component
{
    private const float ShortestCurve = 0.001f;

    private Picture? m_picture;
    private float m_elapsed;

    /// <summary>Copies of the picture in one curve.</summary>
    public Vector2 uvAnimationRate = new(1, 0);

    /// <summary>Without one, the water runs evenly.</summary>
    public Curve? m_animCurve;

    /// <summary>Seconds.</summary>
    public float m_curveTime = 1;

    public Vector2 uvOffset;

    protected override void OnFirstRun()
    {
        m_picture = Get<Picture>();
        m_elapsed = 0;
    }

    protected override void LateTick()
    {
        if (m_curveTime <= 0)
            m_curveTime = ShortestCurve;
        m_elapsed = (m_elapsed + World.Time.Delta) % m_curveTime;
        float share = m_elapsed / m_curveTime;
        uvOffset = uvAnimationRate * (m_animCurve?.Evaluate(share) ?? share);
        m_picture?.Scroll = uvOffset;
    }
}
