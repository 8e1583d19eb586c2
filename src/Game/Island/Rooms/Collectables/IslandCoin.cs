using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>A coin or gem that lies in a room. Nobody has to fetch it: after a while it flies by itself.</summary>
public sealed class IslandCoin : Component, IIslandCollectable, IContactListener
{
    private bool m_isCollected;

    public Inventory.ItemTypes m_itemType = Inventory.ItemTypes.BirdCoin;
    public float m_flyTime = 1;
    public Ease m_flyTween = Ease.OutExpo;

    /// <summary>0 to 1 over the screen.</summary>
    public Vector2 m_flyTargetNorm = new(0.5f, 1);

    public float m_autoCollectTime = 5;

    /// <summary>A hidden part of the coin that stays where it was taken.</summary>
    public SceneObject? m_collectEffect;

    public int CoinsCount { get; set; }

    public bool IsCollected => m_isCollected;
    public bool CanBeCollected => !m_isCollected;
    public Vector3 TargetOffset => Vector3.Zero;
    public string? CollectAnimation => null;

    public void Collect()
    {
        if (m_isCollected)
            return;
        m_isCollected = true;
        var camera = Camera.Main;
        // As far before the camera as the middle of the room is.
        var target = camera.ScreenRay(m_flyTargetNorm * new Vector2(World.Screen.Width, World.Screen.Height)).At(-camera.Transform.Position.Z);
        Get<Body>()?.IsKinematic = true;
        Object.Move(target, m_flyTime).SetEase(m_flyTween).OnComplete(() =>
        {
            Object.Remove();
            EventManager.SendEvent(new IslandItemCollectedEvent { type = m_itemType, count = CoinsCount });
        });
        m_collectEffect?.SetParent(null);
        m_collectEffect?.SetActive(true);
    }

    public void Stop() { }

    public void OnContactBegin(in Contact contact)
    {
        if (!contact.IsTrigger || contact.Object.Tag != RoomTags.Hatchling)
            return;
        Collect();
        foreach (var collector in contact.Object.Components.OfType<ICollectsIslandItems>().ToList())
            collector.OnCollectIslandItem(this);
    }

    protected override void OnFirstRun() => Object.Delay(m_autoCollectTime, Collect);
}
