using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Economy;

/// <summary>Gems spring up from a widget, fall, and then find their way to the gem counter.</summary>
public sealed class FlyingGems : Component
{
    private const int MaxGems = 10;
    private const float GemSpawnInterval = 0.1f;
    private const float FlyUpDelay = 0.8f;
    private const float GemGravity = -9.8f;
    private const float SpringSpeed = 5;
    private const float SpeedPerDistance = 9;
    private const float MostSpeed = 12;
    private const float SteeringGain = 15;
    private const float MostSteering = 50;
    private const float StopDistanceSquared = 0.1f;
    private const float MostSecondsOfWaiting = 5;
    private const float DegreesPerSecond = 360;

    private UIRect m_flySource = null!;
    private Vector2 m_gemFlyTargetPos;
    private Swelling? m_gemReceivedAnimation;
    private Action? m_onDone;

    /// <summary>None before the burst and once every gem has arrived.</summary>
    private List<FlyingGem>? m_flyingGems;

    public Template m_gem = new("Gem", static made => made.AddPicture("Icon", "icons/gem").Sized(90, 90), isRect: true);

    /// <summary>Game time before the burst.</summary>
    public float AutoOpenTimeout { get; set; } = 1;

    public bool SelfDestructWhenComplete { get; set; }

    public void Open(Action? onDone, UIRect flySource)
    {
        m_onDone = onDone;
        m_flySource = flySource;
        StartRoutine(Burst());
    }

    protected override void FixedTick()
    {
        if (m_flyingGems is not { } gems)
            return;
        bool isAnyLeft = false;
        for (int i = 0; i < gems.Count; i++)
            isAnyLeft |= Move(gems[i]);
        if (!isAnyLeft)
            m_flyingGems = null;
    }

    private IEnumerator Burst()
    {
        yield return Wait.Seconds(AutoOpenTimeout);
        var bar = PopupManager.Instance!.StatusBar;
        m_gemReceivedAnimation = bar.GemIconAnimation;
        m_gemFlyTargetPos = Flat(bar.GemCountTransform.Position);
        var gems = m_flyingGems = new List<FlyingGem>(MaxGems);
        for (int i = 0; i < MaxGems; i++)
        {
            gems.Add(SpringOut());
            // The first could arrive before the last has sprung.
            m_flyingGems = gems;
            yield return Wait.RealSeconds(GemSpawnInterval);
        }

        double end = World.Time.RealTimeExact + MostSecondsOfWaiting;
        while (m_flyingGems != null && World.Time.RealTimeExact < end)
        {
            bar.RefreshGemsCount();
            yield return null;
        }

        m_onDone?.Invoke();
        if (SelfDestructWhenComplete)
            Object.Remove();
    }

    private FlyingGem SpringOut()
    {
        var gem = m_gem.Copy(Object);
        gem.Transform.Position = m_flySource.Position;
        return new FlyingGem(gem, SpringSpeed * Vector2.Normalize(new Vector2(LookRandom.NextFloat() * 2 - 1, 1)));
    }

    /// <summary>Answers whether the gem is still on its way.</summary>
    private bool Move(FlyingGem gem)
    {
        const float Step = 0.02f;
        gem.Lifetime += Step;
        if (!gem.Object.IsAlive || gem.Object.IsRemoving)
            return false;
        gem.Velocity.Y += GemGravity * Step;
        var place = gem.Object.Transform;
        place.Position += new Vector3(gem.Velocity * Step, 0);
        place.LocalAngle = gem.Lifetime * DegreesPerSecond;
        if (!gem.IsFlyingUp)
        {
            gem.IsFlyingUp = gem.Lifetime > FlyUpDelay;
            return true;
        }

        var way = m_gemFlyTargetPos - Flat(place.Position);
        var wanted = Shorten(way * SpeedPerDistance, MostSpeed);
        gem.Velocity += Shorten((wanted - gem.Velocity) * SteeringGain, MostSteering) * Step;
        if (way.LengthSquared() >= StopDistanceSquared)
            return true;
        gem.Object.Remove();
        m_gemReceivedAnimation?.StartUnlessSwelling();
        return false;
    }

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private static Vector2 Shorten(Vector2 way, float most) => way.LengthSquared() > most * most ? Vector2.Normalize(way) * most : way;

    private sealed class FlyingGem(SceneObject gem, Vector2 velocity)
    {
        public readonly SceneObject Object = gem;
        public Vector2 Velocity = velocity;
        public float Lifetime;
        public bool IsFlyingUp;
    }
}
