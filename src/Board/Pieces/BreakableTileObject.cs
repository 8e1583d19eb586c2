namespace Plumora.Board;

public class BreakableTileObject : TileObject
{
    protected bool m_blocksMovingObjects;
    protected int m_maxHealth;
    protected int m_health;

    public BreakableTileObject(int x, int y, Type type, int health)
        : this(x, y, type, health, 1, 1) { }

    public BreakableTileObject(int x, int y, Type type, int health, bool isBlockingMovingObjects)
        : this(x, y, type, health, 1, 1)
    {
        m_blocksMovingObjects = isBlockingMovingObjects;
    }

    public BreakableTileObject(int x, int y, Type type, int health, int width, int height)
        : base(x, y, type, width, height)
    {
        m_maxHealth = health;
        m_health = health;
    }

    public override bool IsBreakable => true;

    internal override bool HasStepAtRest => false;

    public override bool BlocksMovingObjects => m_blocksMovingObjects;

    public override int Damage => m_maxHealth - m_health;

    public override int Health => m_health;

    public override int MaxHealth => m_maxHealth;

    /// <summary>A negative maximum marks a piece that nothing can break.</summary>
    protected bool TakesHits => m_maxHealth >= 0 && m_health >= 1;

    public override void ApplyDamage(TileObject? damager, IGameLogic gameLogic, DisposeReasons reason)
    {
        if (!TakesHits || (damager is not null && !CanHurt(damager)))
        {
            return;
        }

        m_health--;
        GameEvents.Handler.Damaged(this, damager, 1);
        if (m_health < 1 && OnDestroyed(gameLogic))
        {
            Dispose(GetDisposeReasonByDamager(damager));
        }
    }

    public override void ApplyCollateralDamage(IGameLogic gameLogic, Match match)
    {
        if (TakesHits)
        {
            TakeCollateralHit(gameLogic, m_health - 1);
        }
    }

    /// <summary>Called when the last hit point is gone; true lets the piece be disposed at once.</summary>
    public virtual bool OnDestroyed(IGameLogic gameLogic) => true;

    /// <summary>Whether this piece's blast reaches that piece; birds escape it.</summary>
    public bool IsDamageable(TileObject? tileObject) =>
        tileObject is { IsHero: false, IsDisposed: false } && tileObject != this;

    /// <summary>Where a blast starts: a carried piece goes off on the back of its carrier.</summary>
    protected (int X, int Y, int Z) BlastCenter() =>
        IsLuggage && Owner is { } owner ? (owner.X, owner.Y, owner.Z + 1) : (X, Y, Z);

    protected void TakeCollateralHit(IGameLogic gameLogic, int healthLeft)
    {
        m_health = healthLeft;
        GameEvents.Handler.Damaged(this, null, 1);
        if (m_health < 1 && OnDestroyed(gameLogic))
        {
            Dispose(DisposeReasons.Damage);
        }
    }
}
