using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>A fruit that has fallen from its tree. Once it lies still, somebody may eat it.</summary>
public sealed class IslandFruit : Component, IIslandCollectable, IContactListener
{
    private const float RestingSpeed = 0.2f;
    private const float SecondsToGo = 1;

    /// <summary>World units a second.</summary>
    private const float RollingSpeed = 1.2f;

    private static readonly Vector3 s_middleOfRoom = new(0, 0, -9);

    private bool m_canBeCollected;

    public float m_maxLifeTime = 30;
    public Vector3 m_targetOffset;
    public string m_collectAnimation = "EATING_FRUIT";

    public bool IsCollected { get; private set; }
    public bool CanBeCollected => m_canBeCollected && !IsCollected;
    public Vector3 TargetOffset => m_targetOffset;
    public string? CollectAnimation => m_collectAnimation;

    public void Collect()
    {
        if (IsCollected)
            return;
        IsCollected = true;
        Object.SetActive(false);
        Object.Delay(SecondsToGo, Object.Remove);
    }

    public void Stop() => Get<Body>()?.IsKinematic = true;

    public void OnContactBegin(in Contact contact)
    {
        if (!contact.IsTrigger || contact.Object.Tag != RoomTags.Hatchling)
            return;
        foreach (var collector in contact.Object.Components.OfType<ICollectsIslandItems>().ToList())
            collector.OnCollectIslandItem(this);
    }

    public void OnContactStay(in Contact contact)
    {
        if (m_canBeCollected || contact.IsTrigger || Get<Body>() is not { } body || body.Velocity.Length() > RestingSpeed)
            return;
        if (contact.Object.Layer != RoomLayers.Floor)
        {
            RollOff(body);
            return;
        }

        m_canBeCollected = true;
        Object.Delay(m_maxLifeTime, Object.Remove);
    }

    /// <summary>Nobody could reach it on top of a thing, and no other would ever fall.</summary>
    private void RollOff(Body body)
    {
        var way = Vector3.Normalize((s_middleOfRoom - Transform.Position) with { Y = 0 });
        body.Velocity = new Vector3(way.X, 1, way.Z) * RollingSpeed;
    }
}
