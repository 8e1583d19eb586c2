/*
 * Fixes a point at creation and turns the object towards it with every tick, so it keeps facing
 * that point while it moves.
 */
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Turns towards a point: the origin, or along some axes the place of its target.</summary>
public sealed class DecoLookAt : Component
{
    private const float ToDegrees = 180 / MathF.PI;

    private Vector3 m_lookAtPos;

    public bool m_rotateX = true;
    public bool m_rotateY = true;
    public bool m_rotateZ = true;

    /// <summary>Without one, itself.</summary>
    public SceneObject? m_lookAtTarget;

    protected override void OnCreate()
    {
        var target = (m_lookAtTarget ?? Object).Transform.Position;
        // A target at (2, 3, 4) with only m_rotateX set gives (0, 3, 4). The target's later moves
        // aren't followed.
        m_lookAtPos = new Vector3(m_rotateX ? 0 : target.X, m_rotateY ? 0 : target.Y, m_rotateZ ? 0 : target.Z);
    }

    protected override void Tick()
    {
        var way = m_lookAtPos - Transform.Position;
        // This close to the point there is no usable direction, so the last rotation stays.
        if (way.LengthSquared() < 1e-8f)
            return;
        float flat = new Vector2(way.X, way.Z).Length();
        Transform.Rotation = Turn.FromAngles(new Vector3(-MathF.Atan2(way.Y, flat) * ToDegrees, MathF.Atan2(way.X, way.Z) * ToDegrees, 0));
    }
}
