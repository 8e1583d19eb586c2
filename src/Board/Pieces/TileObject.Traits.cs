namespace Plumora.Board;

/// <summary>What a piece is, what holds or marks it, and what it allows. Here stand the answers of a plain piece.</summary>
public partial class TileObject
{
    protected bool m_isLuggage;
    protected bool m_isInGoo;
    protected bool m_isInIce;
    protected int m_iceHealth = 1;
    protected bool m_wasInIce;
    private List<EggsColorObject>? m_eggsColors;

    public bool IsHeroSpreadingGrass { get; set; }
    public bool IsSmartTargeted { get; set; }
    public bool IsMoveViaPortal { get; set; }

    /// <summary>The eggs of a nest; made on first use, since no other piece has any.</summary>
    public List<EggsColorObject> EggsColors
    {
        get => m_eggsColors ??= [];
        set => m_eggsColors = value;
    }

    public virtual Type MatchableType => Type.Empty;
    public virtual bool IsMatchable => false;
    public virtual bool IsStatic => false;
    public virtual bool IsHero => false;
    public virtual bool IsEnemy => false;
    public virtual bool IsBoss => false;
    public virtual bool IsExplosion => false;
    public virtual bool IsDeflector => false;
    public virtual bool IsContainer => false;
    public virtual bool IsBreakable => false;
    public virtual bool IsInGoo => false;
    public virtual bool IsInIce => false;
    public virtual bool WasInIce => false;
    public virtual bool IsFish => false;
    public virtual bool IsCollectToken { get; set; }
    public virtual bool IsCollectBingoToken { get; set; }
    public virtual bool IsCollectRaidToken { get; set; }
    public virtual bool IsCollectColorPartyToken { get; set; }
    public virtual bool CanFloat => true;
    public virtual bool CanCascade => m_canMove;
    public virtual bool IsFromSpawner { get; set; }
    public virtual bool CanMoveInternal => true;

    /// <summary>Who carries this piece on its back.</summary>
    public virtual TileObject? Owner { get; set; }

    public virtual bool IsLuggage
    {
        get => m_isLuggage;
        set
        {
            m_isLuggage = value;
            if (value)
            {
                WasLuggage = true;
            }
        }
    }

    public virtual bool WasLuggage { get; set; }

    public virtual bool IsDry
    {
        get => false;
        set { }
    }

    public virtual bool BlocksMovingObjects => false;
    public virtual bool BlocksMovingObject(TileObject tileObject) => BlocksMovingObjects;
    public virtual int Damage => 0;
    public virtual int Health => 1;
    public virtual int MaxHealth => 1;
    public virtual int IceHealth => m_iceHealth;
    public virtual bool CanBeDestroyedByMovement => true;

    /// <summary>The layer on which the piece enters the next cell while it moves.</summary>
    public virtual int MovementZ => m_z;

    /// <summary>Movement steps in one object pass, at most <see cref="MAX_TIME_OFFSET"/>.</summary>
    public virtual int UpdateCount => 1;
}
