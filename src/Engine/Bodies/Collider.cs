using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Plumora.Engine;

/// <summary>
/// The solid form of an object. It moves with the nearest body on its object or above; without one it stands still, and
/// still follows its object.
/// </summary>
public abstract class Collider : Component
{
    protected const float Smallest = 0.001f;

    private Vector3 m_place;
    private Quaternion m_turn;
    private Vector3 m_scale;
    private int m_version = -1;
    private bool m_isChanged;

    /// <summary>In the object's own units.</summary>
    public Vector3 Center { get; set => Change(ref field, value); }

    /// <summary>Is touched, but pushes nothing. Rays meet it.</summary>
    public bool IsTrigger { get; set => Change(ref field, value); }

    /// <summary>0 slides, 1 holds. Of two that touch, the higher counts.</summary>
    public float Friction { get; set => Change(ref field, value); } = 0.5f;

    /// <summary>0 lies where it falls, 1 jumps back as fast as it came. Of two that touch, the higher counts.</summary>
    public float Bounciness { get; set => Change(ref field, value); }

    /// <summary>What it moves with, as of the last fixed step or ray.</summary>
    public Body? Body { get; private set; }

    public Vector3 WorldCenter => Transform.ToWorld(Center);

    /// <summary>The upright box around it in the world.</summary>
    public (Vector3 Min, Vector3 Max) Bounds
    {
        get
        {
            World.Bodies.Settle();
            var box = Shape?.WorldBoundingBox ?? new JBoundingBox(WorldCenter.ToJitter(), WorldCenter.ToJitter());
            return (box.Min.ToVector(), box.Max.ToVector());
        }
    }

    internal RigidBodyShape? Shape { get; private set; }

    /// <summary>Grows from collider to collider, so that a pair has one order.</summary>
    internal int Number { get; set; }

    protected internal override void OnEnabled() => World.Bodies.Add(this);

    protected internal override void OnDisabled() => World.Bodies.Remove(this);

    protected abstract RigidBodyShape MakeShape(Vector3 scale);

    protected void Change<T>(ref T field, T value)
    {
        m_isChanged |= !EqualityComparer<T>.Default.Equals(field, value);
        field = value;
    }

    /// <summary>Brings the solid form to where the object is now.</summary>
    internal void Settle(bool bodiesChanged)
    {
        if (!m_isChanged && !bodiesChanged && m_version == Transform.Version && Shape != null)
            return;
        var body = FindBody();
        var scale = Transform.WorldScale;
        var place = WorldCenter;
        var turn = Transform.Rotation;
        m_version = Transform.Version;
        if (body != null)
        {
            var back = Quaternion.Inverse(body.Transform.Rotation);
            place = Vector3.Transform(place - body.Transform.Position, back);
            turn = Quaternion.Concatenate(turn, back);
        }

        bool isSame = !m_isChanged && Shape != null && body == Body && Vector3.DistanceSquared(scale, m_scale) < 1e-8f;
        bool isMoved = Vector3.DistanceSquared(place, m_place) > 1e-8f || MathF.Abs(Quaternion.Dot(turn, m_turn)) < 0.999999f;
        if (isSame && !isMoved)
            return;
        (m_place, m_turn, m_scale) = (place, turn, scale);
        if (isSame && body == null)
        {
            Shape!.RigidBody.Position = place.ToJitter();
            Shape.RigidBody.Orientation = turn.ToJitter();
            return;
        }

        Detach();
        m_isChanged = false;
        Body = body;
        var shape = MakeShape(Vector3.Max(Vector3.Abs(scale), new Vector3(Smallest)));
        if (body != null)
        {
            Shape = body.Attach(shape, place, turn);
        }
        else
        {
            var holder = World.Bodies.MakeSolid();
            holder.MotionType = MotionType.Static;
            holder.AddShape(shape, MassInertiaUpdateMode.Preserve);
            holder.Position = place.ToJitter();
            holder.Orientation = turn.ToJitter();
            Shape = shape;
        }

        Shape.RigidBody.Friction = Friction;
        Shape.RigidBody.Restitution = Bounciness;
        World.Bodies.Know(Shape.ShapeId, this);
    }

    internal void Detach()
    {
        if (Shape == null)
            return;
        World.Bodies.Forget(Shape.ShapeId);
        if (Body != null)
            Body.Detach(Shape);
        else
            World.Bodies.RemoveSolid(Shape.RigidBody);
        Shape = null;
        Body = null;
    }

    private Body? FindBody()
    {
        for (var at = Object; at != null; at = at.Parent)
        {
            if (at.Get<Body>() is { IsRunning: true } body)
                return body;
        }

        return null;
    }
}
