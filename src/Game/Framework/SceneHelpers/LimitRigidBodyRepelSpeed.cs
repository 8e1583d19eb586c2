using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Keeps bodies that push each other apart from shooting off, in the contact and for a moment after it.</summary>
public sealed class LimitRigidBodyRepelSpeed : Component, IContactListener
{
    /// <summary>World units a second; below 0 there is no limit.</summary>
    public float m_maxSpeed = 3;

    public float m_limitingTime = 0.5f;

    private Body m_rigidBody = null!;
    private float m_secondsLeft;

    public void OnContactBegin(in Contact contact) => Collide(contact);

    public void OnContactStay(in Contact contact) => Collide(contact);

    public void OnContactEnd(in Contact contact) => Collide(contact);

    protected override void OnFirstRun() => m_rigidBody = Get<Body>()!;

    protected override void Tick() => m_secondsLeft -= World.Time.Delta;

    protected override void FixedTick()
    {
        if (m_secondsLeft <= 0 || m_maxSpeed < 0)
            return;
        var velocity = m_rigidBody.Velocity;
        if (velocity.Length() > m_maxSpeed)
            m_rigidBody.Velocity = Vector3.Normalize(velocity) * m_maxSpeed;
    }

    private void Collide(in Contact contact)
    {
        if (Enabled && !m_rigidBody.IsKinematic && !contact.IsTrigger)
            m_secondsLeft = m_limitingTime;
    }
}
