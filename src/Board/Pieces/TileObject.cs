namespace Plumora.Board;

/// <summary>
/// A piece of the board. It lies in one cell, on one layer of the cell's stack; a large piece is placed by its
/// lowest left cell. The rules move it by whole-cell speeds, hit it, match it and give it its turns; each kind
/// overrides what concerns it.
/// </summary>
public partial class TileObject
{
    /// <summary>Time buckets of one object pass.</summary>
    public const int MAX_TIME_OFFSET = 6;

    protected readonly Type m_tileObjectType;
    protected int m_x;
    protected int m_y;
    protected int m_z;
    protected int m_speedX;
    protected int m_speedY;
    protected int m_width = 1;
    protected int m_height = 1;
    protected int m_tileX = -1;
    protected int m_tileY = -1;
    protected int m_previousTileX = -1;
    protected int m_previousTileY = -1;
    protected int m_restCount;
    protected bool m_isDisposed;
    protected DisposeReasons m_disposeReason;
    protected bool m_canMove = true;

    public TileObject(int x, int y, Type type)
    {
        m_tileObjectType = type;
        m_x = x;
        m_y = y;
    }

    public TileObject(int x, int y, Type type, int width, int height)
        : this(x, y, type)
    {
        m_width = width;
        m_height = height;
    }

    /// <summary>The grid counts the piece among its live ones.</summary>
    internal bool IsInLiveList { get; set; }

    public Type TileObjectType => m_tileObjectType;
    public int RestCount => m_restCount;
    public virtual bool IsResting => m_speedX == 0 && m_speedY == 0;
    public int Width => m_width;
    public int Height => m_height;
    public bool IsSingleTile => m_width * m_height == 1;
    public bool IsDisposed => m_isDisposed;
    public DisposeReasons DisposeReason => m_disposeReason;
    public MoveReasons MoveReason { get; set; } = MoveReasons.Cascading;
    public Creators Creator { get; set; }

    /// <summary>Where the piece is now; while it moves, this lags behind its cell.</summary>
    public int X
    {
        get => m_x;
        set => m_x = value;
    }

    public int Y
    {
        get => m_y;
        set => m_y = value;
    }

    public int SpeedX
    {
        get => m_speedX;
        set
        {
            m_speedX = value;
            if (value != 0)
            {
                m_restCount = 0;
            }
        }
    }

    public int SpeedY
    {
        get => m_speedY;
        set
        {
            m_speedY = value;
            if (value != 0)
            {
                m_restCount = 0;
            }
        }
    }

    /// <summary>The layer in the cell's stack; 0 is the bottom, -1 the underground slot.</summary>
    public int Z
    {
        get => m_z;
        set
        {
            if (m_z != value)
            {
                m_z = value;
                m_restCount = 0;
            }
        }
    }

    /// <summary>The cell in which the grid holds the piece; -1 while it holds it in none.</summary>
    public int TileX
    {
        get => m_tileX;
        set
        {
            if (!m_isDisposed)
            {
                m_tileX = value;
            }
        }
    }

    public int TileY
    {
        get => m_tileY;
        set
        {
            if (!m_isDisposed)
            {
                m_tileY = value;
            }
        }
    }

    public int PreviousTileX
    {
        get => m_previousTileX;
        set
        {
            if (!m_isDisposed)
            {
                m_previousTileX = value;
            }
        }
    }

    public int PreviousTileY
    {
        get => m_previousTileY;
        set
        {
            if (!m_isDisposed)
            {
                m_previousTileY = value;
            }
        }
    }

    public bool CanMove
    {
        get => m_canMove && !m_isDisposed && CanMoveInternal;
        set
        {
            m_canMove = value;
            if (value)
            {
                m_restCount = 0;
            }
        }
    }

    public void ResetRest() => m_restCount = 0;

    /// <summary>Gives back the rest count that a move which was taken back had disturbed.</summary>
    internal void RestoreRest(int restCount) => m_restCount = restCount;

    public void SmartTargetDamageDone() => IsSmartTargeted = false;

    public void Dispose() => Dispose(DisposeReasons.Damage);

    /// <summary>Marks the piece as gone. The grid takes it off its cell when it next tidies the stacks.</summary>
    public void Dispose(DisposeReasons reason)
    {
        if (!m_isDisposed)
        {
            m_disposeReason = reason;
            OnDispose();
            GameEvents.Handler.Disposed(this);
        }

        m_isDisposed = true;
    }

    public static DisposeReasons GetDisposeReasonByDamager(TileObject? damager) => damager switch
    {
        null => DisposeReasons.Damage,
        { IsHero: true } => DisposeReasons.Hero,
        ExplodingTileObject => DisposeReasons.ExplodedByLava,
        LavaLizardTileObject => DisposeReasons.ExplodedByLavaLizard,
        GrandhogTileObject => DisposeReasons.DestroyedByGrandhog,
        _ => DisposeReasons.Damage,
    };

    /// <summary>Only birds, blasts and enemies hurt other pieces.</summary>
    protected static bool CanHurt(TileObject damager) => damager.IsHero || damager.IsExplosion || damager.IsEnemy;

    public virtual void Initialize(InitializeParamsBase? initParams) { }
    public virtual void OnDispose() { }
    public virtual void ApplyRest(IGameLogic gameLogic) => m_restCount++;

    public virtual void ResetSpeed()
    {
        m_speedX = 0;
        m_speedY = 0;
    }

    /// <summary>The player moved this piece towards the neighbouring cell.</summary>
    public virtual void ApplyMove(int dx, int dy, IGameLogic gameLogic) { }

    /// <summary>A direct hit. The hammer and the colour remover have no damager.</summary>
    public virtual void ApplyDamage(TileObject? damager, IGameLogic gameLogic, DisposeReasons reason) { }

    /// <summary>A match was removed beside this piece.</summary>
    public virtual void ApplyCollateralDamage(IGameLogic gameLogic, Match match) { }

    /// <summary>The matched piece above this one was removed.</summary>
    public virtual void ApplyOverheadDamage(IGameLogic gameLogic) { }

    /// <summary>This piece is part of a match being removed; false keeps the match on the board.</summary>
    public virtual bool ApplyMatch(IGameLogic gameLogic, Match match) => false;

    public virtual void AddGoo(TileObject gooSource)
    {
        m_canMove = false;
        m_isInGoo = true;
        GameEvents.Handler.TileObjectChanged(this, null, ChangeType.AddedGoo);
    }

    /// <summary>
    /// Whether <see cref="Update"/> does anything for a piece that has rested for a while, apart from counting how long.
    /// Most kinds say no, and aren't asked again before something moves or changes them.
    /// </summary>
    internal virtual bool HasStepAtRest => true;

    /// <summary>Counts on where that is all there is to do; false when the piece takes a whole step.</summary>
    internal bool RestOn()
    {
        if (m_restCount <= 1 || m_isDisposed || HasStepAtRest)
        {
            return false;
        }

        m_restCount++;
        return true;
    }

    public virtual void Update(IGameLogic gameLogic, int timeOffset) => UpdateInternal(gameLogic, MAX_TIME_OFFSET);

    public virtual void UpdateInternal(IGameLogic gameLogic, int timeOffset)
    {
        if (IsResting)
        {
            m_restCount++;
        }
        else
        {
            int fromX = m_x;
            int fromY = m_y;
            m_x += m_speedX;
            m_y += m_speedY;
            m_restCount = 0;
            GameEvents.Handler.Moved(fromX, fromY, this);
            ResetSpeed();
        }

        UpdateResting(gameLogic);
    }

    public virtual void UpdateResting(IGameLogic gameLogic)
    {
        if (m_restCount <= 1 && IsResting && gameLogic.Grid.GetTileType(m_tileX, m_tileY) == GridTile.Type.PassThroughPit)
        {
            Dispose(DisposeReasons.Damage);
        }
    }

    public virtual void UpdateTurn(IGameLogic gameLogic) { }
    public virtual void UpdateTurnEnded(IGameLogic gameLogic) { }
    public virtual void BossUpdateTurn(IGameLogic gameLogic) { }
    public virtual void BossUpdateTurnEnded(IGameLogic gameLogic) { }

    /// <summary>
    /// Whether the piece has anything to do now that the board stands still. Asked of all pieces before the first one
    /// acts, so that what it sets off waits until the board has settled again.
    /// </summary>
    internal virtual bool HasPostCascadeStep => true;

    /// <summary>The board has stopped moving; true when the piece changed it, so that it settles again.</summary>
    public virtual bool UpdatePostCascade(IGameLogic gameLogic) => false;

    public virtual void UpdateObjectAddedOnTop(TileObject tileObject) { }
    public virtual void OnDeflected() { }

    public override string ToString() => $"{m_tileObjectType} ({m_tileX},{m_tileY},{m_z})";
}
