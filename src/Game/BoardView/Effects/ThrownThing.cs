using System.Collections;
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>
/// Something thrown from one cell to another. It flies in a bow under the board's gravity: the board lies flat, so its
/// height over it is depth, and shows as size.
/// </summary>
public sealed class ThrownThing : Component
{
    private const float Nowhere = 0.00001f;

    private Vector3 m_start;
    private Vector3 m_velocity;
    private float m_seconds;
    private float m_time;

    public float m_minScale = 1;
    public float m_maxScale = 1;
    public float m_scaleCoeff;

    /// <summary>Where it leaves its thrower, as seen from its place of rest.</summary>
    public Vector2 m_muzzle;

    public bool IsFlying { get; private set; }

    /// <summary>Makes a picture ready to be thrown.</summary>
    public static ThrownThing Of(Picture picture, float minScale, float maxScale, float scaleCoeff)
    {
        var thrown = picture.Object.GetOrAdd<ThrownThing>();
        thrown.m_minScale = minScale;
        thrown.m_maxScale = maxScale;
        thrown.m_scaleCoeff = scaleCoeff;
        return thrown;
    }

    /// <summary>The start that brings a thing to its target in time: across the board in x and y, and up in z.</summary>
    public static Vector3 CalculateBestThrowSpeed(Vector2 origin, Vector2 target, float seconds)
    {
        var way = target - origin;
        float distance = way.Length();
        var across = distance > Nowhere ? way / distance * (distance / seconds) : Vector2.Zero;
        return new Vector3(across, GridView.Gravity.Length() * seconds * 0.5f);
    }

    /// <summary>Both places are on the board; the flight starts at the given place beside the thrower.</summary>
    public void Throw(Vector3 start, Vector2 origin, Vector2 target, float seconds, float angle)
    {
        m_start = start;
        m_velocity = CalculateBestThrowSpeed(origin, target, seconds);
        m_seconds = seconds;
        m_time = 0;
        IsFlying = true;
        Object.SetActive(true);
        World.Tweens.Value(Object, 0, angle, seconds, turned => Transform.LocalAngle = turned);
        Place();
    }

    /// <summary>Lies still, and is gone a frame later.</summary>
    public void Land()
    {
        IsFlying = false;
        if (Object.IsActive)
            StartRoutine(HideSoon());
    }

    protected override void Tick()
    {
        if (!IsFlying)
            return;
        m_time += World.Time.Delta;
        Place();
    }

    private void Place()
    {
        float left = Math.Max(0, 1 - m_time / m_seconds);
        var place = m_start + m_velocity * m_time + GridView.Gravity * (m_time * m_time * 0.5f);
        Transform.LocalPosition = place + new Vector3(m_muzzle * left, 0);
        Transform.SetScale(Math.Clamp(m_minScale + place.Z * m_scaleCoeff, m_minScale, m_maxScale));
    }

    private IEnumerator HideSoon()
    {
        yield return null;
        if (!IsFlying)
            Object.SetActive(false);
    }
}
