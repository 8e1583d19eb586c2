/*
 * Takes a bird from rest through its flight to its disposal. ApplyMove launches it directly. A hit
 * by another bird or a BombNestTileObject only stores that piece in m_launcher and picks a
 * direction; Update then calls LaunchAfterHit once the launcher is disposed. In flight, Update
 * hands over to UpdateLaunched, and UpdateDamage hits the cells across the flight line after each
 * step until the bird is stopped or too far outside. Derived birds change the launch and damage
 * steps but share StartFlying.
 */
namespace Plumora.Board;

/// <summary>A bird that flies in a straight line and hits what it crosses.</summary>
public class HeroTileObject : TileObject
{
    private const int HitsSideways = DirFlags.Right | DirFlags.Left;
    private const int HitsUpright = DirFlags.Up | DirFlags.Down;

    protected bool m_isLaunched;
    /// <summary>
    /// Extra cells hit on either side of the flight line: a bird one cell wide hits one cell per
    /// step at 0 and three at 1.
    /// </summary>
    protected int m_damageRange;
    /// <summary>
    /// Set while a hit bird waits for its start. It blocks StartFlying and further hits by birds.
    /// </summary>
    protected TileObject? m_launcher;
    protected int m_launchSpeedX;
    protected int m_launchSpeedY;
    protected int m_launchZ;
    /// <summary>
    /// Depth in a chain of launches: a bird that was moved has 1, and one set off by a bird with 2
    /// gets 3.
    /// </summary>
    protected int m_launchCounter = 1;
    protected int m_gridMargin = 2;
    protected int m_speedMultiplier = 1;
    protected readonly List<int> m_deflectedTiles = [];

    public HeroTileObject(int x, int y, Type type, int damageRange)
        : this(x, y, type, 1, 1, damageRange) { }

    public HeroTileObject(int x, int y, Type type, int width, int height, int damageRange)
        : base(x, y, type, width, height)
    {
        m_damageRange = damageRange;
    }

    public int DamageRange => m_damageRange;

    public int LaunchZ => m_launchZ;

    public int LaunchCounter => m_launchCounter;

    public bool IsLaunched => m_isLaunched;

    public bool CreatedFromPowerup { get; set; }

    /// <summary>The cell at which a power-up placed the bird.</summary>
    public int InitialX { get; set; } = -1;

    public int InitialY { get; set; } = -1;

    /// <summary>False for the copies of a bird that flies several ways at once.</summary>
    public bool IsOriginal { get; set; } = true;

    public override bool IsHero => true;

    public override bool CanCascade => !m_isLaunched && CanMove;

    public override bool CanBeDestroyedByMovement => false;

    public override int MovementZ => m_isLaunched ? m_launchZ : Z;

    public override int UpdateCount => m_isLaunched ? m_speedMultiplier : 1;

    public virtual bool TakesDamage => true;

    public override void OnDispose() => GameEvents.Handler.HeroConsumed(this);

    public override void ResetSpeed()
    {
        // In flight the speed must survive, since UpdateLaunched derives the cells to hit from it.
        if (!m_isLaunched)
        {
            base.ResetSpeed();
        }
    }

    /// <summary>Where this bird would fly when hit from that direction.</summary>
    public virtual int GetHitLaunchDirections(int hitDirection) =>
        (hitDirection & HitsSideways) != 0 ? HitsUpright : HitsSideways;

    /// <summary>Where this bird would fly when moved that way.</summary>
    public virtual int GetLaunchDirections(int inputDirection) => inputDirection;

    public override void ApplyMove(int dx, int dy, IGameLogic gameLogic)
    {
        if (IsUnitStep(dx, dy) && Launch(dx, dy, Z, gameLogic))
        {
            UpdateDamage(gameLogic, Z, dx, dy, false);
        }
    }

    public override void ApplyDamage(TileObject? damager, IGameLogic gameLogic, DisposeReasons reason)
    {
        if (IsDisposed || !TakesDamage || damager is null)
        {
            return;
        }

        // The first bird or nest to hit decides launcher and direction; a later one changes
        // nothing and uses no random draw. Enemies and exploding pieces still dispose a bird that
        // waits or flies.
        bool isWaitingOrFlying = m_launcher is not null || m_isLaunched;
        // Tested before the enemy and explosion cases, so a nest launches the bird whatever else
        // it counts as.
        if (damager is BombNestTileObject)
        {
            if (!isWaitingOrFlying)
            {
                WaitForLauncher(damager, damager.Z);
                DrawLaunchDirection(gameLogic);
            }
        }
        else if (damager.IsEnemy || damager is ExplodingTileObject)
        {
            Dispose(GetDisposeReasonByDamager(damager));
        }
        else if (damager is HeroTileObject hero && !isWaitingOrFlying)
        {
            // Comes first because it takes over the hitter's layer, which ChooseLaunchDirection
            // may replace with the bird's own.
            WaitForLauncher(hero, hero.m_launchZ);
            ChooseLaunchDirection(hero, gameLogic);
        }
    }

    public override void Update(IGameLogic gameLogic, int timeOffset)
    {
        if (m_isLaunched)
        {
            UpdateLaunched(gameLogic, timeOffset);
            return;
        }

        // Read before the base update, so a launcher that is disposed during that update starts
        // the bird only on the next one. The update may also dispose this bird, which is why that
        // is checked afterwards.
        bool launches = CanLaunchWithLauncher();
        base.Update(gameLogic, timeOffset);
        if (launches && !IsDisposed)
        {
            int launchCounter = m_launcher is HeroTileObject hero ? hero.LaunchCounter : 1;
            // The counter is read above and the field cleared here, before the launch, because
            // StartFlying refuses as long as a launcher is set.
            m_launcher = null;
            LaunchAfterHit(gameLogic, launchCounter);
        }
    }

    /// <summary>A bird that is deflected twice in one cell would circle for ever.</summary>
    public override void OnDeflected()
    {
        // The column sits in the low 16 bits and the row above them: cell (3, 2) gives 3 + 131072
        // = 131075.
        int tile = TileX | (TileY << 16);
        if (m_deflectedTiles.Contains(tile))
        {
            Dispose(DisposeReasons.Damage);
        }
        else
        {
            m_deflectedTiles.Add(tile);
        }
    }

    public virtual bool Launch(int speedX, int speedY, int z, IGameLogic gameLogic)
    {
        if (!StartFlying(speedX, speedY, z, MoveReasons.HeroLaunching))
        {
            return false;
        }

        UpdateHeroSpreadingGrass(gameLogic, speedX, speedY);
        return true;
    }

    /// <summary>
    /// Starts the bird in its stored direction and a copy in the opposite one, so a bird sent up
    /// also covers the cells below. Both carry the same counter, one above that of the launcher.
    /// </summary>
    public virtual void LaunchAfterHit(IGameLogic gameLogic, int launchCounter)
    {
        EnsureLaunchDirection();
        Launch(m_launchSpeedX, m_launchSpeedY, m_launchZ, gameLogic);
        UpdateDamage(gameLogic, m_launchZ, m_launchSpeedX, m_launchSpeedY, false);
        m_launchCounter = launchCounter + 1;
        var copy = gameLogic.CreateTileObject(X, Y, Y, m_launchZ, TileObjectType);
        LaunchCopy(copy, -m_launchSpeedX, -m_launchSpeedY, m_launchZ, m_launchCounter, gameLogic);
    }

    /// <summary>A hit bird starts only once whatever hit it has left the board.</summary>
    public virtual bool CanLaunchWithLauncher() => m_launcher is { IsDisposed: true };

    public virtual void UpdateLaunched(IGameLogic gameLogic, int timeOffset)
    {
        UpdateInternal(gameLogic, timeOffset);
        UpdateDamage(gameLogic, m_launchZ, SpeedX, SpeedY, true);
    }

    public virtual void UpdateDamage(IGameLogic gameLogic, int z, int dx, int dy, bool move)
    {
        var grid = gameLogic.Grid;
        // The bird may fly a little past the board before it goes: on a grid 9 wide with a margin
        // of 2, columns -2 to 10 are allowed, and -3 or 11 disposes it.
        if (X < -m_gridMargin || X >= grid.Width + m_gridMargin
            || Y < -m_gridMargin || Y >= grid.Height + m_gridMargin)
        {
            Dispose(DisposeReasons.Damage);
            return;
        }

        // The call at launch has move false: the bird hasn't left its cell, so its grid position
        // stays and it can't be stopped yet.
        bool isStopped = move && !grid.UpdateMovingTileObjectGridPosition(this);
        // Refreshed before the loop, so ChangeTile already gets a bird whose grass flag fits the
        // new position.
        UpdateHeroSpreadingGrass(gameLogic, dx, dy);

        // What stops the bird is hit before the bird goes.
        var edge = LeadingEdge(dx, dy);
        for (int y = edge.y1; y <= edge.y2; y++)
        {
            for (int x = edge.x1; x <= edge.x2; x++)
            {
                gameLogic.ChangeTile(x, y, m_launchZ, this, GridTile.Type.Grass);
                gameLogic.ApplyDamage(x, y, m_launchZ, this);
            }
        }

        if (isStopped)
        {
            Dispose(DisposeReasons.Damage);
        }
    }

    protected static bool IsUnitStep(int dx, int dy) => Math.Abs(dx) + Math.Abs(dy) == 1;

    protected bool StartFlying(int speedX, int speedY, int z, MoveReasons moveReason)
    {
        if (m_launcher is not null)
        {
            return false;
        }

        m_isLaunched = true;
        SpeedX = speedX;
        SpeedY = speedY;
        m_launchZ = z;
        MoveReason = moveReason;
        GameEvents.Handler.HeroLaunched(this, null, z);
        return true;
    }

    /// <summary>Without a direction a bird would hang in the air for ever.</summary>
    protected void EnsureLaunchDirection()
    {
        // Reached when the hitter had no speed itself, as ChooseLaunchDirection then sets nothing;
        // the bird flies right.
        if (m_launchSpeedX == 0 && m_launchSpeedY == 0)
        {
            m_launchSpeedX = 1;
        }
    }

    protected static void LaunchCopy(TileObject copy, int speedX, int speedY, int z, int launchCounter, IGameLogic gameLogic)
    {
        // A copy that found no room in the cell isn't on the board.
        if (copy is not HeroTileObject hero || hero.TileX < 0)
        {
            return;
        }

        hero.IsOriginal = false;
        hero.Creator = Creators.HeroLaunching;
        hero.m_launchCounter = launchCounter;
        // Only the launch is done here. The callers have already let the original hit the cell
        // that both share.
        hero.Launch(speedX, speedY, z, gameLogic);
    }

    protected static bool IsGrassOrMarked(IGameLogic gameLogic, int x, int y) =>
        gameLogic.Grid.GetIsGrass(x, y) || gameLogic.Grid.GetTile(x, y) is { ShouldSpreadGrass: true };

    protected void UpdateHeroSpreadingGrass(IGameLogic gameLogic, int dx, int dy)
    {
        // Once set, the flag is kept for the rest of the flight, so one grassy cell on the way is
        // enough.
        if (IsHeroSpreadingGrass)
        {
            return;
        }

        if (IsGrassOrMarked(gameLogic, X, Y))
        {
            IsHeroSpreadingGrass = true;
            return;
        }

        var edge = LeadingEdge(dx, dy);
        for (int y = edge.y1; y <= edge.y2; y++)
        {
            for (int x = edge.x1; x <= edge.x2; x++)
            {
                if (IsGrassOrMarked(gameLogic, x, y))
                {
                    IsHeroSpreadingGrass = true;
                    return;
                }
            }
        }
    }

    /// <summary>
    /// Gives the cells across the flight direction, widened by the damage range. A bird of one cell
    /// at (4, 4) with range 1 flying right gets column 4, rows 3 to 5. For (0, 0) the rectangle
    /// ends before it begins, so the callers' loops do not run.
    /// </summary>
    private IntRect LeadingEdge(int dx, int dy)
    {
        if (dx != 0)
        {
            int x = X + (dx * (Width - 1));
            return new IntRect(x, Y - m_damageRange, x, Y + Height - 1 + m_damageRange);
        }

        if (dy != 0)
        {
            int y = Y + (dy * (Height - 1));
            return new IntRect(X - m_damageRange, y, X + Width - 1 + m_damageRange, y);
        }

        return new IntRect(0, 0, -1, -1);
    }

    private void WaitForLauncher(TileObject launcher, int launchZ)
    {
        m_launcher = launcher;
        MoveReason = MoveReasons.HeroLaunching;
        m_launchZ = launchZ;
    }

    /// <summary>
    /// Sends the bird across the line of its hitter: a sideways flight sends it up, an upright one
    /// right. One direction is enough, because LaunchAfterHit adds the others through copies. This
    /// has to agree with what GetHitLaunchDirections announces.
    /// </summary>
    private void ChooseLaunchDirection(HeroTileObject hitter, IGameLogic gameLogic)
    {
        if (hitter is HeroSmartTargetTileObject jumper)
        {
            m_launchZ = Z;
            // A jumper has no flight line, so the place relative to its start counts. With a start
            // at (3, 3), a bird at (3, 4) flies right and one at (4, 3) up. A bird further off,
            // such as a distant target, gets a random direction.
            if (Math.Abs(Y - jumper.JumpStart.y) == 1)
            {
                SetLaunchDirection(IntVec2.Right);
            }
            else if (Math.Abs(X - jumper.JumpStart.x) == 1)
            {
                SetLaunchDirection(IntVec2.Up);
            }
            else
            {
                DrawLaunchDirection(gameLogic);
            }
        }
        else if (hitter.SpeedX != 0)
        {
            SetLaunchDirection(IntVec2.Up);
        }
        else if (hitter.SpeedY != 0)
        {
            SetLaunchDirection(IntVec2.Right);
        }
    }

    /// <summary>
    /// Uses exactly one draw, so the number of random values taken stays the same whichever
    /// direction comes out.
    /// </summary>
    private void DrawLaunchDirection(IGameLogic gameLogic) => SetLaunchDirection(gameLogic.Random.NextInt(4) switch
    {
        0 => IntVec2.Up,
        1 => IntVec2.Right,
        2 => IntVec2.Down,
        _ => IntVec2.Left,
    });

    private void SetLaunchDirection(IntVec2 direction)
    {
        m_launchSpeedX = direction.x;
        m_launchSpeedY = direction.y;
    }
}
