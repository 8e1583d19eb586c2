using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.BoardView;

namespace Plumora.Game.Level;

/// <summary>A beam that grows from one point to another and stays until somebody takes it away.</summary>
public sealed class ColorRemoverLaser : Component
{
    /// <summary>World units of the beam's picture.</summary>
    private const float PictureLength = 2.56f, PictureWidth = 0.32f;

    private const float Width = 0.26f;

    private Picture m_line = null!;

    public Vector3 m_startPosition;
    public Vector3 m_endPosition;
    public float m_timeInSeconds;
    public float m_timeToReachTarget = 0.12f;

    public static Template Template { get; } = new("Laser", static made =>
    {
        var laser = made.Add<ColorRemoverLaser>();
        laser.m_line = made.AddSprite("Line", "effects/beam", new Vector2(0, PictureLength / 2));
        laser.m_line.Blend = BlendMode.Additive;
    });

    public void ShootLaser(Vector3 start, Vector3 target, Color color)
    {
        (m_startPosition, m_endPosition) = (start, target);
        m_line.Color = color;
        StartRoutine(Grow());
    }

    private IEnumerator Grow()
    {
        while (m_timeInSeconds <= m_timeToReachTarget)
        {
            m_timeInSeconds += World.Time.Delta;
            Reach(Vector3.Lerp(m_startPosition, m_endPosition, Math.Clamp(m_timeInSeconds / m_timeToReachTarget, 0, 1)));
            yield return null;
        }

        Reach(m_endPosition);
    }

    private void Reach(Vector3 end)
    {
        var way = end - m_startPosition;
        Transform.Position = m_startPosition;
        Transform.LocalAngle = MathF.Atan2(-way.X, way.Y) * 180 / MathF.PI;
        Transform.LocalScale = new Vector3(Width / PictureWidth, new Vector2(way.X, way.Y).Length() / PictureLength, 1);
    }
}
