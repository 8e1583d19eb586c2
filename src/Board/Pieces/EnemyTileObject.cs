namespace Plumora.Board;

/// <summary>
/// A piece that acts at the end of every turn. It walks into the lines along which the birds fire, which makes it
/// easier to hit the longer the player waits.
/// </summary>
public partial class EnemyTileObject : TileObject
{
    protected readonly List<int> m_attackTargets = [];
    private bool m_isStunned;
    private int m_potentialMoveDirection;

    public EnemyTileObject(int x, int y, Type type)
        : base(x, y, type)
    {
    }

    public EnemyTileObject(int x, int y, Type type, int width, int height)
        : base(x, y, type, width, height)
    {
    }

    public override bool IsEnemy => true;
    public override bool CanBeDestroyedByMovement => false;

    /// <summary>A stunned enemy never recovers; it waits for the hit that kills it.</summary>
    public bool IsStunned => m_isStunned;

    public int PotentialMoveDirection => m_potentialMoveDirection;
    public virtual bool IsStunnable => true;
    public virtual bool IsWaterTolerant => false;
    public virtual bool IsMovementAllowed => !IsLuggage && IsResting && TileObjectType != Type.Enemy5;

    public virtual void StayStunned()
    {
    }

    public override void UpdateTurn(IGameLogic gameLogic)
    {
        if (m_isStunned)
        {
            StayStunned();
        }
        else
        {
            MakeMove(gameLogic);
        }
    }

    public virtual void MakeMove(IGameLogic gameLogic)
    {
        if (!IsMovementAllowed)
        {
            return;
        }

        int direction = GetMoveDirection(gameLogic);
        if (direction >= 0)
        {
            gameLogic.Grid.MoveTileObject(
                this, m_x + s_directionX[direction], m_y + s_directionY[direction], MoveReasons.SelfMoved);
        }
    }

    public override void ApplyRest(IGameLogic gameLogic)
    {
        base.ApplyRest(gameLogic);

        // Nobody reads the direction, but its draw belongs to the level's sequence.
        if (IsMovementAllowed && gameLogic is not CrumbixGameLogic { IsPredefinedEnemyMoveAvailable: true })
        {
            m_potentialMoveDirection = GetMoveDirection(gameLogic);
        }
    }

    public override void ApplyDamage(TileObject? damager, IGameLogic gameLogic, DisposeReasons reason)
    {
        if (damager is null)
        {
            StunOrDie(gameLogic);
        }
        else if (IsDeadlyDamager(damager))
        {
            Die(gameLogic, damager);
        }
    }

    public override void ApplyCollateralDamage(IGameLogic gameLogic, Match match)
    {
        base.ApplyCollateralDamage(gameLogic, match);
        if (m_isStunned || IsStunnable)
        {
            StunOrDie(gameLogic);
        }
    }

    public override bool UpdatePostCascade(IGameLogic gameLogic)
    {
        if (m_tileX == -1 || m_tileY == -1)
        {
            return false;
        }

        if (m_z == 0 && !IsWaterTolerant && gameLogic.Grid.GetIsWaterOrWaterVortex(m_tileX, m_tileY))
        {
            Dispose(DisposeReasons.Drown);
            return true;
        }

        return base.UpdatePostCascade(gameLogic);
    }

    public virtual void Die(IGameLogic gameLogic, TileObject? damager)
    {
        GameEvents.Handler.Damaged(this, damager, 1);
        Dispose(GetDisposeReasonByDamager(damager));
    }

    protected static bool IsDeadlyDamager(TileObject damager) => damager.IsHero || damager.IsExplosion;

    protected void Stun()
    {
        m_isStunned = true;
        GameEvents.Handler.TileObjectChanged(this, null, ChangeType.EnemyStunned);
    }

    protected static int PackCell(int x, int y) => (x << 16) | y;

    protected static (int X, int Y) UnpackCell(int cell) => (cell >> 16, cell & 0xFFFF);

    /// <summary>One draw for one choice.</summary>
    protected static int PickCell(List<int> cells, IGameLogic gameLogic) => cells[gameLogic.Random.NextInt(cells.Count)];

    /// <summary>The pieces on the ground of two by two cells, which are given by the lowest left one.</summary>
    protected static TileObject?[] GetBlock(GameGrid grid, int x, int y) =>
    [
        grid.GetTileObject(x, y, 0),
        grid.GetTileObject(x + 1, y, 0),
        grid.GetTileObject(x, y + 1, 0),
        grid.GetTileObject(x + 1, y + 1, 0),
    ];

    /// <summary>The matchables that can be covered in goo; those on mud only when there is no other.</summary>
    protected void FindGooTargets(GameGrid grid)
    {
        m_attackTargets.Clear();
        AddGooTargets(grid, false);
        if (m_attackTargets.Count == 0)
        {
            AddGooTargets(grid, true);
        }
    }

    private void AddGooTargets(GameGrid grid, bool allowMud)
    {
        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                if (grid.GetTopTileObject(x, y)
                        is { IsMatchable: true, CanMove: true, IsInIce: false, IsCollectBingoToken: false }
                    && (allowMud || !GridTile.IsMud(grid.GetTileType(x, y))))
                {
                    m_attackTargets.Add(PackCell(x, y));
                }
            }
        }
    }

    private void StunOrDie(IGameLogic gameLogic)
    {
        if (!m_isStunned && IsStunnable)
        {
            Stun();
        }
        else
        {
            Die(gameLogic, null);
        }
    }
}
