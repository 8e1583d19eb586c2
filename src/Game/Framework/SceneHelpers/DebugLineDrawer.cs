using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Shows a line and a circle over the screen, for whoever looks for a fault. Places count in pixels.</summary>
public sealed class DebugLineDrawer : Drawable
{
    private const float Thickness = 2;
    private const float CircleStep = 0.01f;

    private Vector2 m_start, m_end, m_center;
    private float m_radius;
    private float m_untilTime, m_circleUntilTime;

    /// <summary>For so many seconds, or until the next one.</summary>
    public void DrawDebugLine(Vector2 start, Vector2 end, float duration)
    {
        (m_start, m_end) = (start, end);
        m_untilTime = World.Time.Time + duration;
    }

    public void DrawDebugCircle(Vector2 center, float radius, float duration)
    {
        (m_center, m_radius) = (center, radius);
        m_circleUntilTime = World.Time.Time + duration;
    }

    protected override void OnCreate() => Object.GetOrAdd<DrawLayer>().Layer = "Top";

    protected override void Draw(DrawList list)
    {
        float now = World.Time.Time;
        if (now < m_untilTime)
            DrawLine(list, m_start, m_end);
        if (now >= m_circleUntilTime)
            return;
        for (float angle = 0; angle + CircleStep < MathF.Tau; angle += 2 * CircleStep)
            DrawLine(list, OnCircle(angle), OnCircle(angle + CircleStep));
    }

    private Vector2 OnCircle(float angle) => m_center + m_radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle));

    /// <summary>What lies on top of all is seen by the interface's flat camera.</summary>
    private static void DrawLine(DrawList list, Vector2 from, Vector2 to)
    {
        var camera = Camera.Interface;
        Vector3 start = camera.ScreenToWorld(from), along = camera.ScreenToWorld(to) - start;
        var side = new Vector3(-along.Y, along.X, 0) * (Thickness / Vector2.Distance(from, to));
        var middle = start + along / 2;
        var white = Pictures.Get("ui/white")!;
        along /= white.Size.X;
        side /= white.Size.Y;
        list.Add(white, new Matrix4x4(along.X, along.Y, 0, 0, side.X, side.Y, 0, 0, 0, 0, 1, 0, middle.X, middle.Y, 0, 1), new Color(1, 0, 0, 1));
    }
}
