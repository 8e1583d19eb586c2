using System.Numerics;

namespace Plumora.Game.Framework;

public static class RectExt
{
    /// <summary>Whether a circle reaches into the rectangle between two corners; touching its edge isn't enough.</summary>
    public static bool OverlapsCircle(Vector2 min, Vector2 max, Vector2 center, float radius) =>
        Vector2.DistanceSquared(Vector2.Clamp(center, min, max), center) < radius * radius;
}
