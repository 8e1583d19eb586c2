using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Notices that a hatchling walks and doesn't get anywhere.</summary>
public sealed class SimStuckHandler : Component
{
    private const float StandingSpeed = 0.01f;

    /// <summary>It has to come this far in each stretch of <see cref="m_stuckTimeout"/> seconds.</summary>
    public float m_stuckRadius = 0.25f;

    public float m_stuckTimeout = 1;
    public float m_zeroVelocityTimeout = 0.33f;

    private Vector3 m_lastStuckPosition;
    private Vector3 m_lastPosition;
    private Vector3 m_velocity;
    private float m_stuckTimeAccum;
    private float m_zeroVelocityTimeAccum;

    /// <summary>A walk begins.</summary>
    public void Reset()
    {
        m_stuckTimeAccum = m_zeroVelocityTimeAccum = 0;
        m_lastStuckPosition = m_lastPosition = Transform.Position;
    }

    /// <summary>To be asked once in each frame of a walk.</summary>
    public bool IsStuck()
    {
        float delta = World.Time.Delta;
        bool isStuckByDistance = false;
        m_stuckTimeAccum += delta;
        if (m_stuckTimeAccum >= m_stuckTimeout)
        {
            m_stuckTimeAccum = 0;
            isStuckByDistance = Vector3.Distance(Transform.Position, m_lastStuckPosition) < m_stuckRadius;
            m_lastStuckPosition = Transform.Position;
        }

        m_zeroVelocityTimeAccum = m_velocity.Length() < StandingSpeed ? m_zeroVelocityTimeAccum + delta : 0;
        return isStuckByDistance || m_zeroVelocityTimeAccum > m_zeroVelocityTimeout;
    }

    protected override void Tick()
    {
        if (World.Time.Delta <= 0)
            return;
        m_velocity = (Transform.Position - m_lastPosition) / World.Time.Delta;
        m_lastPosition = Transform.Position;
    }
}
