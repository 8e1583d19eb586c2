using System.Collections;
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Shakes its object until that goes.</summary>
public sealed class RumbleController : Component
{
    private const float Angle = 6;

    public bool m_usePositionalRumble;
    public float m_rumbleOffset;
    public float m_positionalRumbleSpeed = 1;
    public bool m_useRotationalRumble;
    public float m_rotationalRumbleSpeed = 1;

    private Vector3 m_localPositionBeforeRumble;
    private Tween? m_tween;
    private bool m_isRumbling;

    public void StartRumble()
    {
        if (m_isRumbling)
            return;
        m_isRumbling = true;
        if (m_usePositionalRumble)
        {
            m_localPositionBeforeRumble = Transform.LocalPosition;
            StartRoutine(RumblePosition());
        }

        if (m_useRotationalRumble && m_tween == null)
        {
            Transform.LocalAngle = -Angle;
            m_tween = World.Tweens.Value(Object, -Angle, Angle, 1 / m_rotationalRumbleSpeed, angle => Transform.LocalAngle = angle)
                .SetLoops(0);
        }
    }

    private IEnumerator RumblePosition()
    {
        while (true)
        {
            Transform.LocalPosition = m_localPositionBeforeRumble + new Vector3(RandomOffset(), RandomOffset(), 0);
            yield return Wait.Seconds(1 / m_positionalRumbleSpeed);
        }
    }

    private float RandomOffset() => float.Lerp(-m_rumbleOffset, m_rumbleOffset, LookRandom.NextFloat());
}
