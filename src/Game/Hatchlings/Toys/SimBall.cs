using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>A ball to drag, to throw with a flick, to tap and to kick.</summary>
public sealed partial class SimBall : Component, IContactListener, ITappedInRoom
{
    private const float Depth = -5;

    private static readonly Quaternion s_onFloor = Turn.FromAngles(new Vector3(90, 0, 0));

    public Vector3 m_resetPosition = new(0, 1, 0);

    /// <summary>Appears where a lost ball comes back.</summary>
    public Template? m_resetEffect;

    public float m_impulse = 1.5f;
    public float m_bounceVolumeMax = 1;
    public float m_kickVolumeMax = 1;
    public float m_bounceVolumeMaxVelocity = 10;
    public string m_kickAudioEvent = "beachball_bounce";
    public string m_bounceAudioEvent = "beachball_bounce";

    private Body m_rb = null!;
    private Decoration m_deco = null!;
    private SphereCollider? m_spCollider;
    private CapsuleCollider? m_capCollider;
    private SceneObject m_mesh = null!;
    private SceneObject m_shadow = null!;
    private float m_roll;

    public float ColliderRadius => m_spCollider?.Radius ?? m_capCollider?.Radius ?? 0;

    public Vector3 ColliderCenter => m_spCollider?.Center ?? m_capCollider?.Center ?? Vector3.Zero;

    public Vector3 CenterPosition => Transform.ToWorld(ColliderCenter);

    /// <summary>Posts a sound of this ball on an object, at a volume from 0 to 1.</summary>
    public static void PlaySound(string name, SceneObject source, float volume)
    {
        AudioWrapper.Instance.PostEvent(name, source);
        SoundSystem.Instance?.SetVolume(name, Decibels.FromGain(volume), source);
    }

    /// <summary>The player tapped it: it hops to the nearest hatchling.</summary>
    public void HandleClick()
    {
        if (FindNearest() is not { } nearest)
            return;
        m_rb.Push(Vector3.Normalize(nearest.Transform.Position - Transform.Position + new Vector3(0, 5, 0)) * m_impulse);
        EventManager.SendEvent(new DecorationClickedEvent(m_deco));
        PlaySound(m_bounceAudioEvent, Object, m_bounceVolumeMax);
    }

    void ITappedInRoom.OnTapped() => HandleClick();

    public void OnContactBegin(in Contact contact)
    {
        if (contact.IsTrigger)
            return;
        float volume = Math.Min(m_bounceVolumeMax * contact.Speed / m_bounceVolumeMaxVelocity, 1);
        if (volume > 0.01f && SoundSystem.Instance?.IsPlaying(m_bounceAudioEvent, Object) != true)
            PlaySound(m_bounceAudioEvent, Object, volume);
    }

    protected override void OnCreate()
    {
        m_rb = Get<Body>()!;
        m_deco = Get<Decoration>()!;
        m_spCollider = Get<SphereCollider>();
        m_capCollider = Get<CapsuleCollider>();
    }

    protected override void Tick()
    {
        if (Transform.Position.Y < Depth)
            ResetPosition();
        ComeBack();
        FollowPointer();
    }

    /// <summary>The picture always faces the viewer and only seems to roll; the shadow stays on the floor.</summary>
    protected override void LateTick()
    {
        var place = Transform.Position;
        m_roll -= m_rb.Velocity.X / ColliderRadius * World.Time.Delta;
        m_mesh.Transform.Rotation = Turn.FromAngles(new Vector3(0, 0, m_roll * 180 / MathF.PI));
        float height = Math.Max(0, place.Y - ColliderRadius);
        m_shadow.Transform.Position = place with { Y = 0.01f };
        m_shadow.Transform.Rotation = s_onFloor;
        m_shadow.Transform.SetScale(1 / (1 + height * 0.4f));
    }

    private void ResetPosition()
    {
        m_rb.Stop();
        Transform.Position = m_resetPosition;
        if (m_resetEffect?.Copy() is { } effect)
            effect.Transform.Position = m_resetPosition;
    }

    private HatchlingBT? FindNearest()
    {
        HatchlingBT? nearest = null;
        float best = float.PositiveInfinity;
        foreach (var agent in SimManager.Instance?.Agents ?? [])
        {
            if (!agent.IsAlive || !agent.Object.IsActive)
                continue;
            float distance = Vector3.DistanceSquared(agent.Transform.Position, Transform.Position);
            if (distance >= best)
                continue;
            best = distance;
            nearest = agent;
        }

        return nearest;
    }
}
