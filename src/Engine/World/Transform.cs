using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Where an object is: x right, y up, z away from the viewer. Angles are degrees and turn about z, then x, then y.
/// </summary>
public class Transform
{
    private Vector3 m_position;
    private Vector3 m_angles;
    private Vector3 m_scale = Vector3.One;
    private Matrix4x4 m_world = Matrix4x4.Identity;
    private bool m_worldValid;

    internal Transform(SceneObject owner) => Object = owner;

    public SceneObject Object { get; }

    public Transform? Parent => Object.Parent?.Transform;

    /// <summary>Grows whenever the place in the world may have changed.</summary>
    public int Version { get; private set; }

    public virtual Vector3 LocalPosition
    {
        get => m_position;
        set
        {
            if (m_position == value)
                return;
            m_position = value;
            Invalidate();
        }
    }

    public Vector3 LocalAngles
    {
        get => m_angles;
        set
        {
            if (m_angles == value)
                return;
            m_angles = value;
            Invalidate();
        }
    }

    /// <summary>The turn about z alone, in degrees.</summary>
    public float LocalAngle
    {
        get => m_angles.Z;
        set => LocalAngles = m_angles with { Z = value };
    }

    public Vector3 LocalScale
    {
        get => m_scale;
        set
        {
            if (m_scale == value)
                return;
            m_scale = value;
            Invalidate();
        }
    }

    public void SetScale(float scale) => LocalScale = new Vector3(scale, scale, scale);

    /// <summary>From local to world (row vectors: point times matrix).</summary>
    public Matrix4x4 WorldMatrix
    {
        get
        {
            if (!m_worldValid)
            {
                var local = LocalMatrix;
                m_world = Parent is { } parent ? local * parent.WorldMatrix : local;
                m_worldValid = true;
            }

            return m_world;
        }
    }

    public Vector3 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent is { } parent ? parent.FromWorld(value) : value;
    }

    /// <summary>The turn about z as it shows in the world, in degrees.</summary>
    public float Angle
    {
        get
        {
            float angle = LocalAngle;
            for (var at = Parent; at != null; at = at.Parent)
                angle = at.LocalAngle + (at.LocalScale.X * at.LocalScale.Y < 0 ? -angle : angle);
            return angle;
        }
        set => LocalAngle += value - Angle;
    }

    /// <summary>The whole turn in the world, as far as no ancestor mirrors it.</summary>
    public Quaternion Rotation
    {
        get
        {
            var rotation = Turn.FromAngles(m_angles);
            for (var at = Parent; at != null; at = at.Parent)
                rotation = Quaternion.Concatenate(rotation, Turn.FromAngles(at.m_angles));
            return rotation;
        }
        set => LocalAngles = Turn.ToAngles(Parent is { } parent ? Quaternion.Concatenate(value, Quaternion.Inverse(parent.Rotation)) : value);
    }

    /// <summary>The size of a local unit in the world, as far as turned ancestors allow.</summary>
    public Vector3 WorldScale
    {
        get
        {
            var matrix = WorldMatrix;
            float x = new Vector3(matrix.M11, matrix.M12, matrix.M13).Length();
            float y = new Vector3(matrix.M21, matrix.M22, matrix.M23).Length();
            float z = new Vector3(matrix.M31, matrix.M32, matrix.M33).Length();
            return new Vector3(x, y, z);
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, WorldMatrix);

    public Vector3 FromWorld(Vector3 world) =>
        Matrix4x4.Invert(WorldMatrix, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    /// <summary>Place in the world as it can be carried to another parent.</summary>
    internal (Vector3 Position, float Angle, Quaternion? Rotation, Vector3 Scale) WorldPlace
    {
        get => (Position, Angle, IsTurnedInDepth ? Rotation : null, WorldScale);
        set
        {
            var parentScale = Parent?.WorldScale ?? Vector3.One;
            LocalScale = new Vector3(
                Keep(m_scale.X, value.Scale.X, parentScale.X),
                Keep(m_scale.Y, value.Scale.Y, parentScale.Y),
                Keep(m_scale.Z, value.Scale.Z, parentScale.Z));
            // In flat scenes an ancestor may mirror, which no rotation tells.
            if (value.Rotation == null && Parent is not { IsTurnedInDepth: true })
                Angle = value.Angle;
            else
                Rotation = value.Rotation ?? Turn.FromAngles(new Vector3(0, 0, value.Angle));
            Position = value.Position;
        }
    }

    protected virtual Matrix4x4 LocalMatrix
    {
        get
        {
            var position = LocalPosition;
            Matrix4x4 matrix;
            if (m_angles == Vector3.Zero)
            {
                matrix = Matrix4x4.CreateScale(m_scale);
            }
            else
            {
                const float ToRadians = MathF.PI / 180;
                matrix = Matrix4x4.CreateScale(m_scale) * Matrix4x4.CreateRotationZ(m_angles.Z * ToRadians);
                if (m_angles.X != 0)
                    matrix *= Matrix4x4.CreateRotationX(m_angles.X * ToRadians);
                if (m_angles.Y != 0)
                    matrix *= Matrix4x4.CreateRotationY(m_angles.Y * ToRadians);
            }

            matrix.Translation = position;
            return matrix;
        }
    }

    private bool IsTurnedInDepth => m_angles.X != 0 || m_angles.Y != 0 || Parent is { IsTurnedInDepth: true };

    /// <summary>The whole subtree is somewhere else now.</summary>
    protected void Invalidate()
    {
        Version++;
        if (!m_worldValid)
            return;
        m_worldValid = false;
        var children = Object.Children;
        for (int i = 0; i < children.Count; i++)
            children[i].Transform.Invalidate();
    }

    /// <summary>The parent is another one: nothing that was derived from it holds.</summary>
    internal virtual void InvalidateAll()
    {
        m_worldValid = true;
        Invalidate();
    }

    private static float Keep(float before, float world, float parent) =>
        MathF.CopySign(parent == 0 ? MathF.Abs(before) : world / parent, before);
}
