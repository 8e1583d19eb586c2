using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Sits on the edge of a bubble's body and points from its middle to a mark beside it.</summary>
public sealed class SpeechBubbleTail : Component
{
    /// <summary>The body; the tail and its mark are children of it.</summary>
    public UIRect m_ellipse = null!;

    public UIRect m_target = null!;

    protected override void LateTick()
    {
        var center = (m_ellipse.Min + m_ellipse.Max) / 2;
        var target = new Vector2(m_target.LocalPosition.X, m_target.LocalPosition.Y);
        Transform.LocalPosition = new Vector3(FindEdge(center, target), 0);
        Transform.LocalAngle = FindAngle(target - center);
    }

    private Vector2 FindEdge(Vector2 center, Vector2 target)
    {
        var half = m_ellipse.Size / 2;
        var way = target - center;
        if (target.LengthSquared() < 0.001f || half.X <= 0 || half.Y <= 0)
            return Vector2.Zero;
        float reach = Math.Min(half.X / MathF.Abs(way.X), half.Y / MathF.Abs(way.Y));
        return float.IsFinite(reach) ? center + way * reach : Vector2.Zero;
    }

    private static float FindAngle(Vector2 way)
    {
        float length = way.Length();
        if (length < 1e-15f)
            return 0;
        float angle = MathF.Acos(Math.Clamp(-way.Y / length, -1, 1)) * 180 / MathF.PI;
        return way.X < 0 ? -angle : angle;
    }
}
