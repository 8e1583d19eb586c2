using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Plumora.Engine;

/// <summary>
/// Lets the object fall, roll and be pushed, with all colliders on it and below. Whoever places the object places the body;
/// a kinematic one only follows its object, and pushes others out of its way.
/// </summary>
public sealed class Body : Component
{
    /// <summary>Within one step a kinematic body that goes further than this was put there, and pushes nothing on its way.</summary>
    private const float LongestPush = 0.5f;

    private RigidBody? m_solid;
    private bool m_isKinematic;
    private Vector3 m_velocity;
    private Vector3 m_spin;

    // The middle of its weight, turned as the object is but measured in world units.
    private Vector3 m_center;
    private Vector3 m_oldPlace, m_place;
    private Quaternion m_oldTurn = Quaternion.Identity, m_turn = Quaternion.Identity;

    // What the object was told last, and what it made of that: with parents around, the two differ by a hair.
    private Vector3 m_toldPlace, m_shownPlace;
    private Quaternion m_toldTurn, m_shownTurn;
    private int m_version;
    private JVector m_heldPlace;

    public bool IsKinematic
    {
        get => m_isKinematic;
        set
        {
            if (m_isKinematic == value)
                return;
            m_isKinematic = value;
            Stop();
            if (m_solid == null)
                return;
            TakePlace();
            m_solid.MotionType = value ? MotionType.Kinematic : MotionType.Dynamic;
            m_solid.SetActivationState(true);
        }
    }

    public float Mass { get; set => Apply(ref field, value); } = 1;

    public bool HasGravity { get; set => Apply(ref field, value); } = true;

    /// <summary>The part of its speed that it loses in a second, as long as that part is small.</summary>
    public float Drag { get; set => Apply(ref field, value); }

    public float SpinDrag { get; set => Apply(ref field, value); } = 0.05f;

    /// <summary>Nothing but code moves or turns it along these.</summary>
    public BodyAxes Frozen { get; set => Apply(ref field, value); }

    /// <summary>World units a second; a kinematic body has none of its own.</summary>
    public Vector3 Velocity
    {
        get => m_solid != null && !m_isKinematic ? m_solid.Velocity.ToVector() : m_velocity;
        set
        {
            if (m_isKinematic)
                return;
            m_velocity = value;
            if (m_solid == null)
                return;
            m_solid.Velocity = value.ToJitter();
            Wake();
        }
    }

    /// <summary>Radians a second about each axis of the world.</summary>
    public Vector3 Spin
    {
        get => m_solid != null && !m_isKinematic ? m_solid.AngularVelocity.ToVector() : m_spin;
        set
        {
            if (m_isKinematic)
                return;
            m_spin = value;
            if (m_solid == null)
                return;
            m_solid.AngularVelocity = value.ToJitter();
            Wake();
        }
    }

    /// <summary>A body at rest sleeps after a second, until something moves or touches it.</summary>
    public bool IsAwake => m_solid is { IsActive: true };

    /// <summary>Its speed just before this step, with which it meets others.</summary>
    internal Vector3 SpeedBefore { get; private set; }

    /// <summary>A push at once: the heavier, the slower it gets.</summary>
    public void Push(Vector3 impulse) => Velocity += impulse / Mass;

    /// <summary>The same for turning.</summary>
    public void PushSpin(Vector3 impulse)
    {
        World.Bodies.Settle();
        if (m_solid != null)
            Spin += JVector.Transform(impulse.ToJitter(), m_solid.Data.InverseInertiaWorld).ToVector();
    }

    public void Stop()
    {
        m_velocity = m_spin = Vector3.Zero;
        if (m_solid == null)
            return;
        m_solid.Velocity = JVector.Zero;
        m_solid.AngularVelocity = JVector.Zero;
    }

    public void Wake() => m_solid?.SetActivationState(true);

    protected internal override void OnEnabled()
    {
        m_solid = World.Bodies.MakeSolid();
        m_solid.MotionType = m_isKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        m_center = Vector3.Zero;
        Apply();
        TakePlace();
        if (!m_isKinematic)
        {
            m_solid.Velocity = m_velocity.ToJitter();
            m_solid.AngularVelocity = m_spin.ToJitter();
        }

        World.Bodies.Add(this);
    }

    protected internal override void OnDisabled()
    {
        m_velocity = Velocity;
        m_spin = Spin;
        World.Bodies.Remove(this);
        World.Bodies.RemoveSolid(m_solid!);
        m_solid = null;
    }

    internal RigidBodyShape Attach(RigidBodyShape shape, Vector3 place, Quaternion turn)
    {
        if (m_solid!.Shapes.Count == 0 && m_center != place)
        {
            m_center = place;
            MoveSolid();
        }

        var attached = new TransformedShape(shape, (place - m_center).ToJitter(), JMatrix.CreateFromQuaternion(turn.ToJitter()));
        m_solid.AddShape(attached, MassInertiaUpdateMode.Preserve);
        m_solid.SetMassInertia(Mass);
        return attached;
    }

    internal void Detach(RigidBodyShape shape)
    {
        if (m_solid != null && shape.RigidBody == m_solid)
            m_solid.RemoveShape(shape, MassInertiaUpdateMode.Preserve);
    }

    /// <summary>When somebody else has placed the object since, the body goes there.</summary>
    internal void Settle()
    {
        if (m_isKinematic || m_version == Transform.Version)
            return;
        m_version = Transform.Version;
        if (Vector3.DistanceSquared(Transform.Position, m_shownPlace) > 1e-8f
            || MathF.Abs(Quaternion.Dot(Transform.Rotation, m_shownTurn)) < 0.999999f)
        {
            TakePlace();
        }
    }

    /// <summary>
    /// Some ways are frozen and others free. The solver would push such a body ever harder against a way that it can't go, so it
    /// gets a free one, which is put back each time.
    /// </summary>
    private bool IsHeld => !m_isKinematic && (Frozen & BodyAxes.Move) is not (BodyAxes.None or BodyAxes.Move);

    internal void BeforeStep()
    {
        if (m_isKinematic)
            Follow();
        SpeedBefore = m_solid!.Velocity.ToVector();
        m_heldPlace = m_solid.Position;
    }

    internal void Hold()
    {
        if (!IsHeld)
            return;
        var place = m_solid!.Position;
        var speed = m_solid.Velocity;
        if ((Frozen & BodyAxes.MoveX) != 0)
            (place.X, speed.X) = (m_heldPlace.X, 0);
        if ((Frozen & BodyAxes.MoveY) != 0)
            (place.Y, speed.Y) = (m_heldPlace.Y, 0);
        if ((Frozen & BodyAxes.MoveZ) != 0)
            (place.Z, speed.Z) = (m_heldPlace.Z, 0);
        if (place != m_solid.Position)
            m_solid.Position = place;
        if (speed != m_solid.Velocity)
            m_solid.Velocity = speed;
    }

    internal void AfterStep()
    {
        if (m_isKinematic)
            return;
        (m_oldPlace, m_oldTurn) = (m_place, m_turn);
        m_turn = m_solid!.Orientation.ToRotation();
        m_place = m_solid.Position.ToVector() - Vector3.Transform(m_center, m_turn);
    }

    /// <summary>Between two steps the object is shown on its way, since frames and steps don't keep the same time.</summary>
    internal void Show(float part)
    {
        if (m_isKinematic)
            return;
        Settle();
        var place = Vector3.Lerp(m_oldPlace, m_place, part);
        var turn = m_oldTurn == m_turn ? m_turn : Quaternion.Slerp(m_oldTurn, m_turn, part);
        if (place == m_toldPlace && turn == m_toldTurn)
            return;
        Transform.Position = place;
        if (turn != m_toldTurn)
            Transform.Rotation = turn;
        Remember(place, turn);
    }

    private void Follow()
    {
        var place = Transform.Position;
        var turn = Transform.Rotation;
        var target = place + Vector3.Transform(m_center, turn);
        var way = target - m_solid!.Position.ToVector();
        if (way.Length() > LongestPush)
        {
            TakePlace();
            return;
        }

        var rest = Quaternion.Concatenate(Quaternion.Inverse(m_solid.Orientation.ToRotation()), turn);
        if (rest.W < 0)
            rest = -rest;
        // Below this, what is left is rounding, and the body may sleep.
        m_solid.Velocity = way.LengthSquared() < 1e-10f ? JVector.Zero : (way / World.FixedStep).ToJitter();
        m_solid.AngularVelocity = rest.W > 0.999999f
            ? JVector.Zero
            : (Vector3.Normalize(new Vector3(rest.X, rest.Y, rest.Z)) * (2 * MathF.Acos(rest.W) / World.FixedStep)).ToJitter();
    }

    private void TakePlace()
    {
        m_place = m_oldPlace = Transform.Position;
        m_turn = m_oldTurn = Transform.Rotation;
        Remember(m_place, m_turn);
        MoveSolid();
    }

    private void Remember(Vector3 place, Quaternion turn)
    {
        (m_toldPlace, m_toldTurn) = (place, turn);
        m_shownPlace = Transform.Position;
        m_shownTurn = Transform.Rotation;
        m_version = Transform.Version;
    }

    private void MoveSolid()
    {
        m_solid!.Position = (m_place + Vector3.Transform(m_center, m_turn)).ToJitter();
        m_solid.Orientation = m_turn.ToJitter();
    }

    private void Apply<T>(ref T field, T value)
    {
        field = value;
        Apply();
    }

    private void Apply()
    {
        if (m_solid == null)
            return;
        m_solid.AffectedByGravity = HasGravity;
        m_solid.AllowedMotion = (MotionAxes)(int)(BodyAxes.All & ~(IsHeld ? Frozen & BodyAxes.Turn : Frozen));
        m_solid.Damping = (Math.Clamp(Drag * BodySpace.SolverStep, 0, 1), Math.Clamp(SpinDrag * BodySpace.SolverStep, 0, 1));
        m_solid.SetMassInertia(Mass);
    }
}
